import type { SlideDeck } from '@/shared';

import { deckOf, linesIn, paragraphs, readDeck, textsOf } from './decks';
import { partIn } from './oldFiles';
import { find, type Piece, pieceAt, piecesIn } from './oldPieces';
import { refuseSealed } from './unpack';
import type { XmlNode } from './xml';

/** The kinds of records that a presentation is made of, by the numbers that its format gives them. */
const [LIST, PAGE, ABOUT_NOTES] = [0x0ff0, 0x03f3, 0x03f1];
const [TEXT, LETTERS, WESTERN_LETTERS, TEXT_ELSEWHERE] = [0x0f9f, 0x0fa0, 0x0fa8, 0x0f9e];
const [GROUP, SHAPE, SHAPE_KIND, PLACE_IN_GROUP, MORE_LOOKS, WORDS] = [0xf003, 0xf004, 0xf00a, 0xf00f, 0xf122, 0xf00d];

type Text = { isTitle: boolean; lines: string[] };

const [TITLE, CENTERED_TITLE] = [0, 6];
function textsAmong(pieces: Piece[]): Text[] {
  const texts: Text[] = [];
  for (const { kind, data } of pieces) {
    if (kind === TEXT) texts.push({ isTitle: [TITLE, CENTERED_TITLE].includes(data.readUInt32LE(0)), lines: [] });
    const letters = kind === LETTERS ? 'utf16le' : kind === WESTERN_LETTERS ? 'latin1' : undefined;
    for (const text of texts.slice(-1)) if (letters) text.lines = data.toString(letters).split(/[\r\v]/);
  }
  return texts;
}

/** The sign that stands for a page's number, or for the day. */
const FILLED_IN = '*';
const PICTURE = 75;

/** The texts of a slide, in the form of newer presentations. Some may stand in a list outside of it. */
function shapesIn(data: Buffer, listed: Text[] = []): XmlNode[] {
  const textIn = (shape: Buffer) => {
    const pieces = find(shape, WORDS).flatMap((words) => piecesIn(words.data));
    const elsewhere = pieces.find(({ kind }) => kind === TEXT_ELSEWHERE);
    const text = elsewhere ? listed[elsewhere.data.readUInt32LE(0)] : textsAmong(pieces)[0];
    return text?.lines.join('') === FILLED_IN ? undefined : text;
  };
  return piecesIn(data).flatMap((piece): XmlNode[] => {
    if (piece.kind === SHAPE) {
      const text = textIn(piece.data);
      const isPicture = piecesIn(piece.data).some(({ kind, which }) => kind === SHAPE_KIND && which === PICTURE);
      const place = { 'p:ph': [], ':@': { type: text?.isTitle ? 'title' : '' } };
      return text ? [{ 'p:sp': [place, ...paragraphs(text.lines)] }] : isPicture ? [{ 'p:pic': [] }] : [];
    }
    if (piece.kind !== GROUP || !isTable(piece.data)) return piece.holdsOthers ? shapesIn(piece.data, listed) : [];
    const rows = new Map<number, XmlNode[]>();
    for (const cell of piecesIn(piece.data)) {
      const [top] = find(cell.data, PLACE_IN_GROUP).map((place) => place.data.readInt32LE(4));
      const text = textIn(cell.data);
      if (top !== undefined && text) rows.set(top, [...(rows.get(top) ?? []), { 'a:tc': paragraphs(text.lines) }]);
    }
    return [{ 'p:graphicFrame': [...rows.values()].map((cells) => ({ 'a:tr': cells })) }];
  });
}

const TABLE = 0x039f;
const isTable = (group: Buffer) => {
  const [about] = piecesIn(group).filter(({ kind }) => kind === SHAPE);
  return Boolean(about && find(about.data, MORE_LOOKS).some(({ data }) => data.readUInt16LE(0) % 0x4000 === TABLE));
};

/** Where the parts of a presentation stand now: each save may have added changed ones at its end. */
function placesIn(stream: Buffer, lastSave: number) {
  const places = new Map<number, number>();
  for (let save = lastSave, before = 0; save > 0; save = before < save ? before : 0) {
    before = stream.readUInt32LE(save + 16);
    const { data } = pieceAt(stream, stream.readUInt32LE(save + 20));
    for (let at = 0; at + 4 <= data.length; at += 4) {
      const run = data.readUInt32LE(at);
      const [first, count] = [run % 2 ** 20, run >>> 20];
      for (let id = first; id < first + count; id++) {
        at += 4;
        if (!places.has(id)) places.set(id, data.readUInt32LE(at));
      }
    }
  }
  return places;
}

/** The pages that a presentation lists: where each is, its number, and those of its texts that stand in the list. */
function pagesIn(list: Piece[]) {
  const pages: { part: number; id: number; texts: Piece[] }[] = [];
  for (const piece of list)
    if (piece.kind === PAGE)
      pages.push({ part: piece.data.readUInt32LE(0), id: piece.data.readUInt32LE(12), texts: [] });
    else pages.at(-1)?.texts.push(piece);
  return pages;
}

const SEALED = 0xf3d1c4df;
const [SLIDES, NOTES] = [0, 2];

/** Reads a presentation of before 2007, or a newer one that goes by that name. */
export function readPpt(bytes: Uint8Array, title: string): SlideDeck {
  if (bytes[0] === 0x50) return readDeck(bytes, title);
  const user = partIn(bytes, '/Current User');
  if (user.readUInt32LE(12) === SEALED) refuseSealed();
  const [stream, lastSave] = [partIn(bytes, '/PowerPoint Document'), user.readUInt32LE(16)];
  const places = placesIn(stream, lastSave);
  const partAt = (id: number) => (places.has(id) ? pieceAt(stream, places.get(id) ?? 0).data : Buffer.alloc(0));
  const lists = find(partAt(stream.readUInt32LE(lastSave + 24)), LIST);
  const pagesOf = (kind: number) =>
    pagesIn(lists.filter(({ which }) => which === kind).flatMap(({ data }) => piecesIn(data)));
  const notes = new Map(
    pagesOf(NOTES).map(({ part, texts }) => {
      const page = partAt(part);
      const [slide] = find(page, ABOUT_NOTES).map(({ data }) => data.readUInt32LE(0));
      return [slide, shapesIn(page, textsAmong(texts)).map(linesIn).filter(Boolean).join('\n')];
    }),
  );
  return deckOf(
    title,
    pagesOf(SLIDES).map(({ part, id, texts }) => ({
      texts: textsOf(shapesIn(partAt(part), textsAmong(texts))),
      notes: notes.get(id) ?? '',
    })),
  );
}
