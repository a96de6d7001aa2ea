/*
 * Pins the wording of a rule's sentences, for rules with several parts and for rules with none.
 */
import { expect, test } from 'vitest';

import { ifLabel, thenLabel, whenLabel } from './sentences';

test('a rule reads like a sentence', () => {
  expect(whenLabel('both')).toBe('A ticket is created or updated');
  // The conditions are given in another order than they come out, so the order is set by ifLabel
  // and not by the rule.
  expect(ifLabel({ conditions: { priority: 'low', status: 'on_hold', unassigned: true } })).toBe(
    'It has no assignee · Status is On Hold · Priority is Low',
  );
  expect(thenLabel({ actions: { addTags: ['auto', 'seen'], setStatus: 'open', setPriority: 'high' } })).toBe(
    'Set priority to High and Set status to Open and add the tag auto, seen',
  );
});

test('a rule without conditions or actions says so', () => {
  // unassigned: false puts no condition on the ticket, just like a missing key.
  expect(ifLabel({ conditions: { unassigned: false } })).toBe('Any ticket');
  expect(thenLabel({ actions: { addTags: [] } })).toBe('No changes');
});
