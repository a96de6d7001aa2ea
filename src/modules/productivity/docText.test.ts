/*
 * Checks the small texts of the document lists: the preview line, the day of the last change and
 * the section that a path leads to. The day is counted from a fixed `now`, so the results do not
 * depend on when the tests run.
 */
import { expect, test } from 'vitest';

import { richDocFromPlainText } from '@/shared/docText';

import { docPreviewLine, docsSectionFromPath, formatRelative, relativeWhen } from './docText';

// The dot in "1.5" ends no sentence, as no space follows it. The long text has 200 letters, over
// the limit of 180, and becomes 177 letters and the ellipsis.
test.each([
  ['Plan', 'Plan: goals for the quarter. Next steps follow.', 'goals for the quarter.'],
  ['Plan', 'plan', ''],
  ['Plan', 'Planning takes time.', 'Planning takes time.'],
  ['Plan', '[Image]', ''],
  ['', 'Version 1.5 ships today. Then more.', 'Version 1.5 ships today.'],
  ['Plan', ' \n Two\n lines ', 'Two lines'],
  ['Plan', 'a'.repeat(200), `${'a'.repeat(177)}…`],
])('“%s” over “%s” is previewed as “%s”', (title, plainText, preview) =>
  expect(docPreviewLine({ title, plainText })).toBe(preview),
);

test('a document without a plain text is previewed by its content', () => {
  expect(docPreviewLine({ title: 'Plan', plainText: ' ', content: richDocFromPlainText('Words.') })).toBe('Words.');
});

/**
 * Months count from 0, so this is March 31, one minute past midnight. March 30 at 23:59 is two
 * minutes earlier and still "Yesterday": calendar days count, not hours.
 */
const now = new Date(2027, 2, 31, 0, 1);
test.each([
  [new Date(2027, 3, 1, 9), 'Today', 'today'],
  [new Date(2027, 2, 30, 23, 59), 'Yesterday', 'yesterday'],
  [new Date(2027, 2, 25), '6 days ago', '6 days ago'],
  [new Date(2027, 2, 24), '3/24/2027', '3/24/2027'],
])('%s is written as %s', (date, alone, within) => {
  const when = date.toISOString();
  expect([formatRelative(when, now), relativeWhen(when, now)]).toEqual([alone, within]);
});

test.each([
  ['docs', ''],
  [undefined, ''],
  ['docs/trash', 'trash'],
  ['starred', 'starred'],
  ['docs/archive', ''],
])('the path %s leads to the section “%s”', (path, section) => expect(docsSectionFromPath(path)).toBe(section));
