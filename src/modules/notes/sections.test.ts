import { expect, test } from 'vitest';

import { entryLine, localDate, savedLine, sectionOf } from './sections';

test.each([
  [undefined, ''],
  ['notes', ''],
  ['notes/', ''],
  ['trash', 'trash'],
  ['notes/trash', 'trash'],
  ['notes/elsewhere', ''],
])('the path %s shows the section “%s”', (path, section) => expect(sectionOf(path)).toBe(section));

test('days, entries and saves are put into words', () => {
  expect(localDate(new Date(2025, 2, 5))).toBe('2025-03-05');
  const entry = { id: '1', text: 'Order brass', done: true };
  expect(entryLine(entry)).toBe('☑ Order brass');
  expect(entryLine({ ...entry, done: false, workKey: 'LAMP-3', workStatus: 'todo' })).toBe(
    '☐ Order brass · LAMP-3 todo',
  );
  expect([savedLine(1), savedLine(3)]).toEqual(['Saved. 1 saved version.', 'Saved. 3 saved versions.']);
});
