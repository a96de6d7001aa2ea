import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { AutomationRule, createRuleSchema, SessionUser, updateRuleSchema } from '@/shared';

import type { Org } from '../core/store';
import { findProject } from '../projects/records';
import { startPasses } from './passes';
import { rules } from './records';

const stored = (org: Org, id: string) => rules(org).need(id, 'This rule no longer exists.');

function keep(org: Org, { email, fullName }: SessionUser, rule: AutomationRule): AutomationRule {
  if (rule.projectId) findProject(org, rule.projectId);
  startPasses(org, rule);
  return rules(org).put({ ...rule, author: { email, name: fullName } });
}

export const listRules = (org: Org, projectId?: string): AutomationRule[] =>
  projectId ? rules(org).where({ projectId }) : rules(org).all();

export const createRule = (org: Org, user: SessionUser, input: output<typeof createRuleSchema>) =>
  keep(org, user, { ...input, id: randomUUID(), projectId: input.projectId ?? null });

export const updateRule = (org: Org, user: SessionUser, id: string, changes: output<typeof updateRuleSchema>) =>
  keep(org, user, { ...stored(org, id), ...changes } as AutomationRule);

export const deleteRule = (org: Org, id: string) => rules(org).remove(stored(org, id).id);
