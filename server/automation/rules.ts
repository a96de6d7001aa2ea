import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { AutomationRule, createRuleSchema, SessionUser, updateRuleSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import type { Org } from '../core/store';
import { giveUpDeliveries } from '../core/webDeliveries';
import { findProject } from '../projects/records';
import { startPasses } from './passes';
import { addressesOf, rules } from './records';

const stored = (org: Org, id: string) => rules(org).need(id, 'This rule no longer exists.');

function keepRule(org: Org, authorId: string | undefined, rule: AutomationRule): AutomationRule {
  if (rule.projectId) findProject(org, rule.projectId);
  startPasses(org, rule);
  giveUpDeliveries(org, rule.id, addressesOf(rule));
  return rules(org).put({ ...rule, authorId });
}

export const listRules = (org: Org, projectId?: string): AutomationRule[] =>
  projectId ? rules(org).where({ projectId }) : rules(org).all();

export const createRule = (org: Org, user: SessionUser, input: output<typeof createRuleSchema>) =>
  keepRule(org, user.id, { ...input, id: randomUUID(), projectId: input.projectId ?? null });

const NOW_ON = 'This rule has been switched on meanwhile. Save again, and it works as you have written it.';

/** Changes a rule. Its author is whoever has last written what it says, and not who only switches it on. */
export function updateRule(org: Org, user: SessionUser, id: string, input: output<typeof updateRuleSchema>) {
  const before = stored(org, id);
  const changes = onNewest(before, input);
  const { enabled = before.enabled, ...rewritten } = changes;
  if (before.enabled && enabled && Object.keys(rewritten).length > 0) checkSeen({ enabled }, input, NOW_ON);
  const { trigger, conditions, actions, projectId } = before;
  if (changes.enabled) checkSeen({ trigger, conditions, actions, projectId }, input);
  return keepRule(org, changes.actions ? user.id : before.authorId, { ...before, ...changes } as AutomationRule);
}

export function deleteRule(org: Org, id: string, step: object) {
  checkSeen(stored(org, id), step);
  rules(org).remove(id);
  giveUpDeliveries(org, id);
}
