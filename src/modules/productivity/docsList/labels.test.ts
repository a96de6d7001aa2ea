import { expect, test } from 'vitest';

import { accentFor, emptyMessage, sectionSubtitle, templateTone } from './labels';

const today = { updatedAt: new Date().toISOString() };
const before = { updatedAt: '2020-01-01T09:00:00Z' };

test.each([
  ['', [today, today], 2, '2 documents · all edited today'],
  ['', [today, before], 2, '2 documents'],
  ['', [today], 250, '250 documents'],
  ['', [], 0, '0 documents'],
  ['shared', [today], 1, '1 document'],
] as const)('the section “%s” of %j is “%s”', (section, documents, total, text) =>
  expect(sectionSubtitle(section, [...documents], total)).toBe(text),
);

test('a search that finds nothing says so in every section', () => {
  expect([emptyMessage('starred', 'x'), emptyMessage('starred', '')]).toEqual([
    'No documents match that search.',
    'No starred documents yet.',
  ]);
});

test('colours come back after five documents, and a template’s from the first word that it knows', () => {
  expect(accentFor(5)).toBe(accentFor(0));
  expect(['Showcase', 'Project meeting', 'Brief', 'Blank'].map(templateTone)).toEqual([
    '#04A1E8',
    '#7FB603',
    '#ED5023',
    '#8792B8',
  ]);
});
