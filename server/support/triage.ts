import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createAutomationSchema,
  SUPPORT_TICKET_PRIORITIES,
  type SupportAutomation,
  type SupportTicket,
  type TicketPriority,
  type updateAutomationSchema,
} from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import type { Org } from '../core/store';

const rules = (org: Org) => org.records<SupportAutomation>('triage-rule');

const stored = (org: Org, id: string) => rules(org).need(id, 'This rule no longer exists.');

export const listRules = (org: Org) => rules(org).all();

export const createRule = (org: Org, input: output<typeof createAutomationSchema>) =>
  rules(org).put({ ...input, id: randomUUID() });

export function updateRule(org: Org, id: string, input: output<typeof updateAutomationSchema>) {
  const before = stored(org, id);
  const after = { ...before, ...onNewest(before, input) };
  const { enabled, ...routine } = before;
  if (after.enabled && !enabled) checkSeen(routine, input); // Nobody switches on what they have not read.
  return rules(org).put(after);
}

export function deleteRule(org: Org, id: string, step: object) {
  checkSeen(stored(org, id), step);
  rules(org).remove(id);
}

type Sorted = Pick<SupportTicket, 'status' | 'priority' | 'assigneeId' | 'tags'>;

const isMeant = ({ conditions }: SupportAutomation, ticket: Sorted) =>
  (!conditions.unassigned || !ticket.assigneeId) &&
  (!conditions.status || conditions.status === ticket.status) &&
  (!conditions.priority || conditions.priority === ticket.priority);

const isLower = (one: TicketPriority, other: TicketPriority) =>
  SUPPORT_TICKET_PRIORITIES.indexOf(one) < SUPPORT_TICKET_PRIORITIES.indexOf(other);

/** Does with a ticket that was opened or changed what the rules say. Each runs once and sees what those before it did. */
export function triage<Ticket extends Sorted>(org: Org, event: 'create' | 'update', ticket: Ticket): Ticket {
  const sorted = { ...ticket };
  for (const rule of rules(org).where({ enabled: true })) {
    if ((rule.onEvent !== event && rule.onEvent !== 'both') || !isMeant(rule, sorted)) continue;
    const { setStatus, setPriority, addTags = [] } = rule.actions;
    if (setStatus) sorted.status = setStatus;
    // A rule for new tickets leaves them the higher priority, also later, unless it is for those of just this one.
    const keepsHigher = rule.onEvent !== 'update' && !rule.conditions.priority;
    if (setPriority && !(keepsHigher && isLower(setPriority, sorted.priority))) sorted.priority = setPriority;
    sorted.tags = withTags(sorted.tags, addTags);
  }
  return sorted;
}

/** Two lists of tags as one, with each tag once. */
export const withTags = (tags: string[], added: string[]) => [...new Set([...tags, ...added])];
