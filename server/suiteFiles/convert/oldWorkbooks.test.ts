import { CFB } from '@e965/xlsx';
import { expect, test } from 'vitest';

import type { Workbook } from '@/shared';

import { KINDS } from '../kinds';
import { convert } from './convert';

const cellsIn = async (bytes: Uint8Array) => {
  const { sheetOrder, sheets } = (await convert(KINDS.sheets, 'Budget.xls', bytes)).body as Workbook;
  return sheetOrder.map((id) => sheets[id]?.cellData);
};

/** Numbers of two bytes, and texts with their length before them. */
const bytesOf = (parts: (number | string | Buffer)[]) =>
  Buffer.concat(
    parts.map((part) => {
      if (Buffer.isBuffer(part)) return part;
      if (typeof part === 'number') return Buffer.from([part & 255, part >> 8]);
      return Buffer.concat([Buffer.from([part.length, 0, 0]), Buffer.from(part, 'latin1')]);
    }),
  );
const record = (type: number, ...parts: Parameters<typeof bytesOf>[0]) =>
  bytesOf([type, bytesOf(parts).length, ...parts]);

function oldBook(...globals: Buffer[]) {
  const begin = (kind: number) => record(0x0809, 0x0600, kind, 0, 0, 0, 0, 0, 0);
  const end = record(0x000a);
  const sheet = (at: number) => record(0x0085, at, 0, 0, Buffer.from('\x05\0Lamps'));
  const head = Buffer.concat([begin(5), ...globals]);
  const price = Buffer.alloc(8);
  price.writeDoubleLE(240.5);
  const file = CFB.utils.cfb_new();
  const cells = [
    record(0x0200, 0, 0, 0xffff, 0, 0, 0x4000, 0), // The sheet claims to be as large as one can be.
    record(0x0204, 0, 0, 0, 'Harbour'),
    // 240.5, from row 3 and column 2 of the first sheet that is referred to.
    record(0x0006, 0, 1, 0, price, 0, 0, 0, 7, Buffer.from([0x5a, 0, 0, 2, 0, 1, 0])),
    record(0x0006, 0, 2, 0, price, 0, 0, 0, 5, Buffer.from([0x02, 2, 0, 1, 0])), // From a table of what-ifs, which no formula can say.
  ];
  const stream = [head, sheet(head.length + sheet(0).length + end.length), end, begin(16), ...cells, end];
  CFB.utils.cfb_add(file, '/Workbook', Buffer.concat(stream));
  return CFB.write(file, { type: 'buffer' }) as Buffer;
}

test('an old workbook keeps its figures, and what it took from another one is not looked for in its own sheets', async () => {
  const other = record(0x01ae, 1, '\x01\x03archive\x03Prices.xls', 'Lamps');
  expect(await cellsIn(oldBook(other, record(0x0017, 1, 0, 0, 0)))).toEqual([
    { 0: { 0: { v: 'Harbour' }, 1: { f: "='[Prices.xls]Lamps'!$B$3", v: 240.5 }, 2: { v: 240.5 } } },
  ]);
  await expect(cellsIn(oldBook(record(0x002f, 0, 1, 1)))).rejects.toThrow('This file has a password.');
});

const XML = 'urn:schemas-microsoft-com:office:spreadsheet';
test.each([
  ['web page', '<html><table><tr><td>Harbour</td><td>1,240.50</td></tr></table></html>', '1,240.50'],
  ['text', 'Harbour\t1240.5\n', 1240.5],
  [
    'page of 2003',
    `<?xml version="1.0"?><Workbook xmlns="${XML}" xmlns:ss="${XML}"><Worksheet ss:Name="A"><Table><Row><Cell><Data ss:Type="String">Harbour</Data></Cell><Cell><Data ss:Type="Number">1240.5</Data></Cell></Row></Table></Worksheet></Workbook>`,
    1240.5,
  ],
])('a %s that goes by the name of a workbook is opened as well', async (_, text, v) =>
  expect(await cellsIn(Buffer.from(text))).toEqual([{ 0: { 0: { v: 'Harbour' }, 1: { v } } }]),
);

test('a sheet keeps its name, however long that is', async () => {
  const name = 'Lamps that were sold at the fair in Wickford';
  const sheet = `<Worksheet ss:Name="${name}"><Table><Row><Cell><Data ss:Type="Number">7</Data></Cell></Row></Table></Worksheet>`;
  const file = Buffer.from(`<?xml version="1.0"?><Workbook xmlns="${XML}" xmlns:ss="${XML}">${sheet}</Workbook>`);
  const { sheets } = (await convert(KINDS.sheets, 'Budget.xls', file)).body as Workbook;
  expect(sheets['sheet-1']).toMatchObject({ name, cellData: { 0: { 0: { v: 7 } } } });
});
