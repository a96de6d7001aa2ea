import { expect, test } from 'vitest';

import { readCsv, splitCsvLine } from './csv';

test('a row splits at its commas, but for those in quotes', () => {
  expect(splitCsvLine('Lobby,"Tern, Ltd.","the ""old"" pier",')).toEqual(['Lobby', 'Tern, Ltd.', 'the "old" pier', '']);
});

test.each([
  ['a,"b, ""c""\r\nd" ,e\r\n\r\n"open,f', [['a', 'b, "c"\r\nd', 'e'], ['open,f']]],
  ['\uFEFFa,\nb', [['a', ''], ['b']]],
  [
    'a;b\n"1;2";3,5',
    [
      ['a', 'b'],
      ['1;2', '3,5'],
    ],
  ],
  [
    'a,b\n1;2',
    [
      ['a', 'b'],
      ['1', '2'],
    ],
  ],
  [
    'a\tb\n12" lamp\t1',
    [
      ['a', 'b'],
      ['12" lamp', '1'],
    ],
  ],
  ['title\nLamp; large', [['title'], ['Lamp; large']]],
  ['', []],
])('%j is read as rows', (text, rows) => expect(readCsv(text).map(({ cells }) => cells)).toEqual(rows));

test.each(['"', ',"', '"a', ',"\n', ';""'])('a table of nothing but %j is read at once', (part) => {
  const start = performance.now();
  readCsv(part.repeat(500_000));
  expect(performance.now() - start).toBeLessThan(5000);
});
