import { expect, test } from 'vitest';

import { footerLine, statusLine } from './status';

const doc = { updatedAt: new Date().toISOString(), lastEditedByName: '' };

test.each([
  ['idle', false, 'Loading editor…'],
  ['idle', true, 'Saved · edited today by you'],
  ['saved', false, 'Saved · edited today by you'],
  ['dirty', false, 'Unsaved changes'],
  ['error', true, 'Save failed'],
] as const)('%s, ready %s: “%s”', (status, isReady, text) => expect(statusLine(status, isReady, doc)[0]).toBe(text));

test('who writes in a file that lies in the trash hears of that, and not that all is well', () =>
  expect(statusLine('saved', true, { ...doc, isTrashed: true })).toEqual(['In the trash', 'bad']));

test('the foot counts, and says where one can only read', () => {
  expect(footerLine(1, undefined, false)).toBe('1 word');
  expect(footerLine(0, 12, true)).toBe('0 words · 12 characters · View only');
});
