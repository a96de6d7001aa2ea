import { expect, test } from 'vitest';

import type { KeyResult, Objective, ObjectiveLevel, ObjectiveStatus } from '@/shared/goals';
import { GOLD } from '@/theme/palettes';

import { goalAccent, headline, sectionFromPath } from './levels';
import { average, clampPct, falling, num, trackPhrase } from './progress';

test.each([
  ['goals', 'company'],
  ['goals/Team', 'team'],
  ['goals/mine', 'individual'],
  ['individual', 'individual'],
  [undefined, 'company'],
])('the menu entry %s shows the level %s', (path, level) => expect(sectionFromPath(path)).toBe(level));

test.each<[ObjectiveLevel, number, string]>([
  ['team', 0, 'No team goals this quarter'],
  ['company', 1, 'One goal for the whole studio'],
  ['individual', 2, 'Two goals of yours'],
  ['team', 13, '13 goals for the photo team'],
])('%s goals, %d of them: %s', (level, count, words) => expect(headline(level, count)).toBe(words));

test("the company's goals take turns in their colour, the others keep theirs", () => {
  const accents = (level: ObjectiveLevel) => [0, 1, 2].map((position) => goalAccent({ level }, position));
  expect(accents('company')).toEqual(['#04A1E8', GOLD, '#04A1E8']);
  expect(accents('team')).toEqual(['#7FB603', '#7FB603', '#7FB603']);
});

const goals = (...progress: unknown[]) => progress.map((one) => ({ progress: one }) as Objective);

test.each([
  [goals(33, 33, 34), 33],
  [goals(99.5), 100],
  [goals(100, undefined), 50],
  [goals(-50, 100), 25],
  [[], 0],
])('the average of %j is %d', (objectives, mean) => expect(average(objectives)).toBe(mean));

test('numbers are as short as they can be, and progress stays within its ring', () => {
  expect([3.333, 12.5, 20, Number.NaN, undefined].map(num)).toEqual(['3.33', '12.5', '20', '0', '0']);
  expect([130, -5, 62.5, '7', null].map(clampPct)).toEqual([100, 0, 63, 0, 0]);
});

test('a key result that starts above its target is falling', () => {
  const result = (startValue: number, targetValue: number) => ({ startValue, targetValue }) as KeyResult;
  expect([result(100, 20), result(0, 0), result(0, 1)].map(falling)).toEqual([true, false, false]);
});

test.each<[ObjectiveStatus[], string]>([
  [['on_track', 'on_track'], 'all on track'],
  [['on_track', 'at_risk', 'at_risk', 'done'], '1 on track · 2 at risk · 1 done'],
])('%j together are "%s"', (statuses, phrase) =>
  expect(trackPhrase(statuses.map((status) => ({ status }) as Objective))).toBe(phrase),
);
