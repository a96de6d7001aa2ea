/*
 * Builds small binary presentations record by record and checks what `convert` makes of them. The
 * helpers nest records into shapes, tables and slides; `deck` strings these parts into one stream,
 * with an index behind each save, and wraps it in a compound file.
 */
import { CFB } from '@e965/xlsx';
import { expect, test } from 'vitest';

import type { SlideDeck } from '@/shared';

import { KINDS } from '../kinds';
import { convert } from './convert';

const numbers = (...all: number[]) => Buffer.from(new Uint32Array(all).buffer);
/** A piece of an old presentation, which holds others or some data. */
function piece(kind: number, inside: Buffer | Buffer[], which = 0) {
  const data = Array.isArray(inside) ? Buffer.concat(inside) : inside;
  // The low four bits are 15 if the record holds others, and `which` stands above them. With the
  // kind and the length, the head takes eight bytes.
  const head = Buffer.from(new Uint16Array([which * 16 + (Array.isArray(inside) ? 15 : 0), kind]).buffer);
  return Buffer.concat([head, numbers(data.length), data]);
}

const [TITLE, OTHER] = [0, 4];
const kindOf = (text: number) => piece(0x0f9f, numbers(text));
const unicode = (words: string) => piece(0x0fa0, Buffer.from(words, 'utf16le'));
const western = (words: string) => piece(0x0fa8, Buffer.from(words, 'latin1'));
const shape = (...words: Buffer[]) => piece(0xf004, [piece(0xf00d, words)]);
/**
 * The second number is the top edge, by which the reader gathers cells into rows.
 */
const cell = (words: string, top: number) =>
  piece(0xf004, [piece(0xf00f, numbers(0, top, 9, 9)), piece(0xf00d, [kindOf(OTHER), western(words)])]);
const table = (...cells: Buffer[]) => piece(0xf003, [piece(0xf004, [piece(0xf122, numbers(0x039f, 0))]), ...cells]);
const slide = (...shapes: Buffer[]) => piece(0x03ee, [piece(0x040c, [piece(0xf002, [piece(0xf003, shapes)])])]);
const listed = (part: number, id: number) => piece(0x03f3, numbers(part, 0, 0, id, 0));

/** A presentation that was saved once with each list of parts. The first part is the document itself. */
function deck(saves: Record<number, Buffer>[], seal = 0xe391c05f) {
  let [stream, lastSave] = [Buffer.alloc(0), 0];
  for (const parts of saves) {
    const places = Object.entries(parts).flatMap(([id, part]) => {
      const place = stream.length;
      stream = Buffer.concat([stream, part]);
      // Each part is a run of its own: the id in the low 20 bits and a count of 1 above them, so
      // part 3 gives 1048579.
      return [2 ** 20 + Number(id), place];
    });
    const [list, before] = [stream.length, lastSave];
    stream = Buffer.concat([stream, piece(0x1772, numbers(...places))]);
    lastSave = stream.length;
    // Counted from the record's head, the save before stands at byte 16, the list at 20 and the
    // document's id, 1, at 24. A 0 at byte 16 ends the way back.
    stream = Buffer.concat([stream, piece(0x0ff5, numbers(0, 0, before, list, 1, 9, 0))]);
  }
  const file = CFB.utils.cfb_new();
  CFB.utils.cfb_add(file, '/Current User', piece(0x0ff6, numbers(20, seal, lastSave, 0)));
  CFB.utils.cfb_add(file, '/PowerPoint Document', stream);
  return CFB.write(file, { type: 'buffer' }) as Buffer;
}

test('an old presentation gives its titles, texts, tables and notes as they were saved last', async () => {
  const document = piece(0x03e8, [
    piece(0x0ff0, [listed(2, 256), kindOf(TITLE), unicode('Lamps — 2003'), listed(3, 257)]),
    piece(0x0ff0, [listed(4, 256)], 2),
  ]);
  // The 256 ties these notes to the slide listed with that number. The text "*" must not turn up
  // in the result.
  const notes = piece(0x03f0, [
    piece(0x03f1, numbers(256, 0)),
    shape(kindOf(OTHER), western('*')),
    shape(kindOf(2), western('Slowly\rplease')),
  ]);
  // The 0 points to the first text listed behind this slide's page, which is its title.
  const lamps = slide(shape(kindOf(OTHER), western('For caf\xe9s\vand bars')), shape(piece(0x0f9e, numbers(0))));
  const prices = slide(
    table(cell('Harbour', 10), cell('240', 10), cell('Reed', 20), cell('45', 20)),
    piece(0xf004, [piece(0xf00a, numbers(0, 0), 75)]),
  );
  // Part 2 is in both saves and the later one counts, so "Draft" must vanish, while parts 1 and 3
  // still come from the first.
  const file = deck([
    { 1: document, 2: slide(shape(kindOf(OTHER), western('Draft'))), 3: prices },
    { 2: lamps, 4: notes },
  ]);
  const { slides } = (await convert(KINDS.slides, 'Lamps.ppt', file)).body as SlideDeck;
  expect(
    slides.map(({ elements, notes }) => [...elements.map((one) => one.type === 'text' && one.text), notes]),
  ).toEqual([
    ['Lamps — 2003', 'For cafés\nand bars', 'Slowly\nplease'],
    ['', 'Harbour | 240\nReed | 45', '[Image]', ''],
  ]);
  await expect(convert(KINDS.slides, 'Lamps.ppt', deck([{ 1: document }], 0xf3d1c4df))).rejects.toThrow(
    'This file has a password.',
  );
});
