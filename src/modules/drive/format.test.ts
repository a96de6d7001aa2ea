import { describe, expect, test } from 'vitest';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveNode } from '@/shared/drive';

import {
  compareDriveName,
  dayHeading,
  driveKindLabel,
  extBadge,
  fileIconHint,
  folderFacts,
  formatBytesLong,
  isAtTop,
  locationOf,
  longWhen,
  myDriveFacts,
  ownerName,
  shortWhen,
  storageUse,
  versionFileName,
} from './format';
import { groupByDay } from './listing/groupByDay';

const file = (fields: Partial<DriveNode>) => ({ kind: 'file', name: 'a', ...fields }) as DriveNode;

test.each([
  [undefined, '—', '—'],
  [-1, '—', '—'],
  [0, '0 B', '0 bytes'],
  [1, '1 B', '1 byte'],
  [1023, '1023 B', '1023 bytes'],
  [1536, '2 KB', '2 KB'],
  [1024 ** 2 - 1, '1024 KB', '1024 KB'],
  [1024 ** 2, '1.0 MB', '1.0 MB'],
  [1.25 * 1024 ** 2, '1.3 MB', '1.3 MB'],
  [10 * 1024 ** 2 - 1, '10.0 MB', '10.0 MB'],
  [10 * 1024 ** 2, '10 MB', '10 MB'],
  [1024 ** 5, '1024 TB', '1024 TB'],
])('%s bytes are %s, or %s', (bytes, short, long) => {
  expect([formatBytes(bytes), formatBytesLong(bytes)]).toEqual([short, long]);
});

test.each<[Partial<DriveNode>, string, string, string]>([
  [{ extension: '.PDF' }, 'PDF', 'PDF', 'file'],
  [{ extension: 'markdown' }, 'MARK', 'Markdown', 'file'],
  [{ extension: 'docx', linkedSheetId: 's' }, 'DOCX', 'Word document', 'file'],
  [{ linkedSheetId: 's', linkedDocId: 'd' }, 'FILE', 'Spreadsheet', 'file'],
  [{ linkedDocId: 'd' }, 'FILE', 'Document', 'file'],
  [{ extension: 'jpg', mime: 'image/jpeg' }, 'JPG', 'Image', 'image'],
  [{ mime: 'IMAGE/PNG' }, 'FILE', 'File', 'image'],
  [{ mime: 'application/x-zip' }, 'FILE', 'File', 'archive'],
  [{ kind: 'folder' }, 'FILE', 'Folder', 'folder'],
  [{ extension: '__proto__' }, '__PR', 'File', 'file'],
])('%j has the badge %s, is a %s and looks like a %s', (fields, ...expected) => {
  const node = file(fields);
  expect([extBadge(node), driveKindLabel(node), fileIconHint(node)]).toEqual(expected);
});

test('an owner has a name, unless nobody knows it', () => {
  const node = file({ ownerId: 'theo', ownerLabel: ' Theo ' });
  expect([ownerName(node, 'theo'), ownerName(node), ownerName({ ...node, ownerLabel: ' ' })]).toEqual([
    'You',
    'Theo',
    'Someone',
  ]);
});

test('names are in order whatever their capitals and accents', () => {
  const sorted = ['rèport', 'Sketch', 'Report', 'angle'].map((name) => file({ name })).sort(compareDriveName);
  expect(sorted.map(({ name }) => name)).toEqual(['angle', 'rèport', 'Report', 'Sketch']);
});

describe('just after midnight', () => {
  const now = new Date('2025-03-05T00:10:00');
  test.each([
    ['2025-03-07T10:00:00', 'today', 'Today, Mar 7, 2025', 'Today', 'Friday, March 7'],
    ['2025-03-05T00:05:00', 'today', 'Today, Mar 5, 2025', 'Today', 'Wednesday, March 5'],
    ['2025-03-04T23:50:00', 'yesterday', 'Yesterday, Mar 4, 2025', 'Yesterday', ''],
    ['2025-02-27T08:00:00', '6 days ago', 'Feb 27, 2025', 'Thursday, February 27', ''],
    ['2024-02-26T08:00:00', 'Feb 26', 'Feb 26, 2024', 'Monday, February 26', ''],
    ['soon', '', '', 'Earlier', ''],
  ])('%s is %s', (instant, short, long, title, aside) => {
    expect([shortWhen(instant, now), longWhen(instant, now)]).toEqual([short, long]);
    expect(dayHeading(instant, now)).toEqual({ title, aside });
  });
});

test('files of one day where the phone is stand together', () => {
  const zone = process.env.TZ;
  process.env.TZ = 'America/New_York';
  const at = (updatedAt: string, createdAt = '') => file({ updatedAt, createdAt });
  const nodes = [at('2025-03-06T01:00Z'), at('2025-03-05T14:00Z'), at('', '2025-03-04T12:00Z'), at('')];
  const groups = groupByDay(nodes, new Date('2025-03-06T02:00Z'));
  expect(groups.map(({ title, items }) => [title, items.length])).toEqual([
    ['Today', 2],
    ['Yesterday', 1],
    ['Earlier', 1],
  ]);
  process.env.TZ = zone;
});

const MB = 1024 ** 2;
const folder = file({ kind: 'folder' });
test.each([
  [undefined, undefined, ''],
  [undefined, true, 'shared'],
  [[], undefined, '0 files'],
  [[folder, folder], false, '2 folders · only you have access'],
  [[file({ size: MB }), file({ size: 5 * MB }), folder], true, '2 files · 1 folder · 6.0 MB · shared'],
])('a folder with %j, shared: %s, is said to hold %s', (nodes, shared, facts) =>
  expect(folderFacts(nodes, shared)).toBe(facts),
);

test.each([
  [undefined, ''],
  [[], 'Nothing here yet. '],
  [[file({}), folder, folder], '2 folders · 1 file. '],
])('My Drive with %j says “%s”', (nodes, held) =>
  expect(myDriveFacts(nodes)).toBe(`${held}Every upload is virus-scanned before it is stored.`),
);

test.each([
  [0, 100 * MB, 0, '0 B used · almost all free'],
  [1024, 5000 * MB, 2, '1 KB used · almost all free'],
  [5 * MB, 100 * MB, 5, '5.0 MB used · 95 MB free'],
  [85 * MB, 100 * MB, 85, '85 MB used · 15 MB free'],
  [86 * MB, 100 * MB, 86, '86 MB used · almost full'],
  [200 * MB, 100 * MB, 100, '200 MB used · almost full'],
  [MB, null, 4, '1.0 MB used'],
])('%i of %s bytes fill %i per cent: %s', (used, quota, percent, caption) =>
  expect(storageUse({ used, quota })).toEqual({ percent, caption }),
);

test.each([
  ['report.pdf', 'report.2025-03-31-14-05-09.pdf'],
  ['Makefile', 'Makefile.2025-03-31-14-05-09'],
])('an earlier %s is saved as %s', (name, saved) =>
  expect(versionFileName(name, '2025-03-31T14:05:09.123Z')).toBe(saved),
);

test('a file is where its view shows it', () => {
  const crumbs = [
    { id: 'a', name: 'A' },
    { id: 'b', name: 'B' },
  ];
  const inB = file({ parentId: 'b' });
  expect(locationOf(inB, 'my', crumbs)).toBe('My Drive › A › B');
  expect(locationOf(inB, 'my', [])).toBe('My Drive');
  expect(locationOf(file({ parentId: null }), 'my', crumbs)).toBe('My Drive');
  expect(locationOf(inB, 'shared', [])).toBe('Shared with me');
  for (const parentId of ['b', null]) {
    const node = file({ parentId, canDelete: false });
    expect([locationOf(node, 'my', []), isAtTop(node)]).toEqual(['Shared with me', false]);
  }
});
