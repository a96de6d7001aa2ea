import { expect, test } from 'vitest';

import type { AutomationRule } from '@/shared/automation';

import { canSave, draftOf, lacksCondition, NEW_CONDITION, requestOf, toggleAction } from './ruleDraft';

const comment = { type: 'add_comment', config: { body: 'Look' } } as const;
const draft = { ...draftOf(), name: ' Bugs ', actions: [comment] };
const bug = { ...NEW_CONDITION, value: ' bug ' };

test('a rule needs a name, an action, and every condition that it speaks of', () => {
  expect(canSave(draft)).toBe(true);
  expect([{ name: ' B ' }, { actions: [] }].map((fault) => canSave({ ...draft, ...fault }))).toEqual([false, false]);
  const lacking = [null, [], [NEW_CONDITION], [bug, { ...bug, value: ' ' }], [bug]];
  expect(lacking.map((conditions) => lacksCondition({ ...draft, conditions }))).toEqual([
    false,
    true,
    true,
    true,
    false,
  ]);
});

test('the server hears what was typed, without blanks around it', () => {
  expect(requestOf({ ...draft, conditions: [bug] })).toMatchObject({ name: 'Bugs', conditions: [{ value: 'bug' }] });
  expect(requestOf(draft).conditions).toEqual([]);
});

test('a stored rule without conditions has its IF step off', () => {
  const rule = { name: 'Bugs', trigger: { type: 'scheduled' }, conditions: [], actions: [comment, comment] };
  const stored = draftOf(rule as unknown as AutomationRule);
  expect(stored).toMatchObject({ conditions: null, trigger: { type: 'scheduled' } });
  expect(toggleAction(stored.actions, 'add_comment')).toEqual([]);
  expect(toggleAction([], 'set_priority')).toEqual([{ type: 'set_priority', config: { priority: 'high' } }]);
});
