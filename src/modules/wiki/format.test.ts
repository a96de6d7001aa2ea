import { expect, test } from 'vitest';

import { answerText, greeting, insightLines, summaryOf } from './format';

test.each([
  ['11:59', 'Nora Wickford', 'Good morning, Nora'],
  ['12:00', 'Nora', 'Good afternoon, Nora'],
  ['16:59', '', 'Good afternoon, there'],
  ['17:00', ' Nora', 'Good evening, there'],
])('at %s, “%s” reads “%s”', (time, name, text) => expect(greeting(name, new Date(`2027-01-04T${time}`))).toBe(text));

test('figures and answers are put into words', () => {
  const counts = { pageCount: 1, spaceCount: 1, updatedThisWeek: 0 } as Parameters<typeof summaryOf>[0];
  expect(summaryOf(counts)).toBe('1 page across 1 space · 0 updated this week');
  const insights = { views30d: 9, searches30d: 4, coverage: 50, note: 'Go on.', failedSearches: [] };
  expect(insightLines(insights)).toEqual(['9 views · 4 searches · 50% verified', 'Go on.', 'Failed searches: none']);
  const answer = { eventId: '1', resolved: true, answer: 'Oak.', citations: [{ title: 'A' }, { title: 'B' }] };
  expect(answerText(answer)).toBe('Oak.\n\nA, B');
  expect(answerText({ ...answer, resolved: false })).toBe('No matching page.');
});
