import { expect, test } from 'vitest';

import type { ActionType, AutomationCondition, AutomationRule, AutomationTrigger } from '@/shared/automation';

import {
  actionChipLabel,
  actionsChipLabel,
  describeRule,
  formatRunTime,
  isSameLocalDay,
  templateIfLabel,
  triggerChipLabel,
} from './sentences';
import { categoryLabel, priorityLabel } from './vocabulary';

const schedule = (name?: string): AutomationTrigger => ({
  type: 'scheduled',
  config: name ? { schedule: name } : undefined,
});
const bugs: AutomationCondition = { field: 'type', op: 'eq', value: 'bug' };
const notLow: AutomationCondition = { field: 'priority', op: 'neq', value: 'low' };

test.each<[AutomationTrigger, number, ActionType[], string]>([
  [{ type: 'item_created' }, 0, ['assign'], 'When item created, then assign.'],
  [
    { type: 'item_updated' },
    1,
    ['set_priority', 'notify'],
    'When item updated, if it matches your conditions, then set priority and notify the assignee.',
  ],
  [
    { type: 'item_status_changed', config: { toCategory: 'done' } },
    0,
    ['set_status', 'add_comment', 'webhook'],
    'When status changed, then set status, add a comment and call a webhook.',
  ],
  [schedule('overdue'), 0, [], 'When daily overdue pass, then choose an action.'],
  [schedule('weekly'), 0, ['assign'], 'When a schedule, then assign.'],
])('%j with %d conditions and %j is told in a sentence', (trigger, count, types, sentence) => {
  const rule = { trigger, conditions: Array(count).fill(bugs), actions: types.map((type) => ({ type })) };
  expect(describeRule(rule as AutomationRule)).toBe(sentence);
});

test('chips say what a trigger and its actions are', () => {
  expect([schedule('due_today'), schedule(), { type: 'item_assigned' as const }].map(triggerChipLabel)).toEqual([
    'Due today',
    'On a schedule',
    'Item assigned',
  ]);
  const status = (name: string) => actionChipLabel({ type: 'set_status', config: { status: name } });
  expect([status('done'), status(''), actionChipLabel({ type: 'notify' })]).toEqual([
    'Set status done',
    'Set status',
    'Notify',
  ]);
  expect(actionsChipLabel([])).toBe('No action');
  expect(
    actionsChipLabel([
      { type: 'assign', config: { assigneeId: 'reporter' } },
      { type: 'set_priority', config: { priority: 'urgent' } },
    ]),
  ).toBe('Assign to reporter · Set priority Urgent');
});

test.each<[AutomationTrigger, AutomationCondition[] | undefined, string]>([
  [{ type: 'item_created' }, [bugs, notLow], 'Type is Bug · Priority is not Low'],
  [{ type: 'item_created' }, undefined, 'Any item'],
  [{ type: 'item_status_changed', config: { toCategory: 'DONE' } }, [], 'Status is done'],
  [{ type: 'item_status_changed', config: { toCategory: 'in_review' } }, [], 'Status is in review'],
  [schedule('overdue'), [], 'Item is overdue'],
  [schedule('due_today'), [], 'Item is due today'],
])('a template with %j and %j is for: %s', (trigger, conditions, label) =>
  expect(templateIfLabel({ rule: { name: '', trigger, conditions, actions: [] } })).toBe(label),
);

test('what the tables do not know is shown as well as it can be', () => {
  expect([categoryLabel('on_hold'), priorityLabel('p1'), priorityLabel('')]).toEqual(['On hold', 'P1', '']);
  expect(formatRunTime('yesterday')).toBe('yesterday');
});

test('a run is of today until midnight', () => {
  const midnight = new Date(2025, 2, 5);
  const before = (minutes: number) => new Date(midnight.getTime() - minutes * 60_000).toISOString();
  expect(isSameLocalDay(before(1), midnight)).toBe(false);
  expect(isSameLocalDay(before(0), midnight)).toBe(true);
  expect(isSameLocalDay('yesterday', midnight)).toBe(false);
});
