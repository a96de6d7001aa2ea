import { expect, test } from 'vitest';

import { changesOf, parseImport, readable } from './csv';

test('a file whose letters were lost on the way is refused before its names are', () => {
  expect(readable('title\nMüller')).toBe('title\nMüller');
  expect(() => readable('title\nM\uFFFDller')).toThrow('CSV UTF-8');
});

test('a table becomes deals, whatever order and case its columns have', () => {
  const { rows, refused, changed } = parseImport(`\uFEFFPerson, Deal ,Contact Email,COMPANY,amount,stage,close\r
Ada,Lobby,ada@tern.test,Tern,"$12,000.50",Won,2027-03-31\r
\r
,,no address,"Holm
Inn",soon,,soon
,,,,5,,`);
  const none = { email: null, name: null, company: null, stage: null, close: null };
  expect(rows).toEqual([
    {
      title: 'Lobby',
      email: 'ada@tern.test',
      name: 'Ada',
      company: 'Tern',
      amount: 12000.5,
      stage: 'Won',
      close: '2027-03-31',
    },
    { ...none, title: 'Holm\nInn', company: 'Holm\nInn', amount: 0 },
  ]);
  expect(refused).toEqual([{ number: 4, fault: 'no title' }]);
  expect(changesOf(changed)).toBe('Read otherwise: row 3 (amount “soon” as 0), row 3 (email “no address” as none).');
  expect(parseImport(`title\n${'Lobby '.repeat(40)}`).changed).toEqual(['row 2 (a shorter title)']);
  expect(parseImport('title,amount').rows).toEqual([]);
});

test.each([
  ['"1,234,567"', 1234567],
  ['"12,34,567.5"', 1234567.5],
  ['-5', 0],
  ['9e9', 100_000_000],
  ['"12,5"', 'amount “12,5”'],
  ['"1.234,50"', 'amount “1.234,50”'],
  ['500 EUR', 'amount “500 EUR”'],
  ['12.500', 'amount “12.500”'],
  ['0.500', 0.5],
  ['"0,500"', 'amount “0,500”'],
  ['５００', 'amount “５００”'],
  ['1234.500', 1234.5],
])('an amount of %s is read as %s', (typed, expected) => {
  const { rows, refused } = parseImport(`title,amount\nLobby,${typed}`);
  expect(rows[0]?.amount ?? refused[0]?.fault).toBe(expected);
});

test.each([
  ['12.500,50', 12500.5],
  ['12500,5', 12500.5],
  ['1.250.000', 1_250_000],
  ['99.5', 99.5],
  ['0.500', 0.5],
  ['12.500', 'amount “12.500”'],
  ['12,500', 'amount “12,500”'],
])('between semicolons, an amount of %s is read as %s', (typed, expected) => {
  const { rows, refused } = parseImport(`title;amount;company\n"Lobby; large";${typed};Tern, Ltd.`);
  expect(rows[0]?.amount ?? refused[0]?.fault).toBe(expected);
  if (rows[0]) expect(rows).toMatchObject([{ title: 'Lobby; large', company: 'Tern, Ltd.' }]);
});

test('columns that nobody reads are named', () => {
  expect(parseImport('Deal,Value,Close Date,\nLobby,500,2027-03-31').unread).toEqual(['Value', 'Close Date']);
  expect(parseImport('Value')).toEqual({ unread: [], rows: [], refused: [], changed: [] });
});

test('a row with a day that nobody can read stays behind, by its number, and the others are taken', () => {
  const { rows, refused } = parseImport('title,close\n12" lamp,\nStairs,2027-02-30\n8" lamp,2027-02-28');
  expect(rows.map(({ title, close }) => [title, close])).toEqual([
    ['12" lamp', null],
    ['8" lamp', '2027-02-28'],
  ]);
  expect(refused).toEqual([{ number: 3, fault: 'close “2027-02-30”' }]);
});
