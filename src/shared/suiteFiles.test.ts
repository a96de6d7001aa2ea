/*
 * Pins down edge cases of the extension checks and of two schemas: capitals, dots, missing values,
 * and query texts that turn into other types.
 */
import { expect, test } from 'vitest';

import { isDocsOpenableExtension, isSheetsOpenableExtension, isSlidesOpenableExtension } from './suiteFiles';
import { createTemplateSchema, docQuerySchema } from './suiteFiles.rules';

// One leading dot is removed, so "..csv" becomes ".csv" and matches nothing. Undefined counts as
// an empty extension.
test.each([
  [isSheetsOpenableExtension, '.XLSX', true],
  [isSheetsOpenableExtension, '..csv', false],
  [isDocsOpenableExtension, 'markdown', true],
  [isDocsOpenableExtension, undefined, false],
  [isSlidesOpenableExtension, 'odp', true],
  [isSlidesOpenableExtension, 'pdf', false],
])('%o opens %s: %s', (opens, extension, answer) => expect(opens(extension)).toBe(answer));

test('an empty folder in a query means none, and a missing one means any', () => {
  expect(docQuerySchema.parse({ folderId: '', trashed: 'false', limit: '100' })).toEqual({
    folderId: null,
    trashed: false,
    limit: 100,
  });
  // toEqual overlooks keys that are undefined, but a folderId of null would fail here.
  expect(docQuerySchema.parse({})).toEqual({});
});

test('a template needs no content', () => {
  expect(createTemplateSchema.parse({ title: ' Brief ' })).toEqual({ title: 'Brief', category: 'General' });
});
