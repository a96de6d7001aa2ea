import type { convertBinary } from '@borgar/xlsx-convert';

import { isSafeLink } from '@/shared';

import { MOST_COLUMNS, MOST_ROWS, type NamedCells } from './workbook';

type Book = Awaited<ReturnType<typeof convertBinary>>;
type Sheet = Book['sheets'][number];
type Graphic = NonNullable<Sheet['drawings']>[number]['content'][number];

/** What a picture or the like is called here. Lines have no name. */
function nameOf(graphic: Graphic): string {
  if (graphic.type === 'group') return graphic.content.map(nameOf).filter(Boolean).join(' ');
  if (graphic.type === 'chart') return '[Chart]';
  if (graphic.type === 'bitmap') return `[${graphic.desc?.replace(/\s+/g, ' ').trim() || 'Image'}]`;
  const lines = graphic.type === 'shape' ? (graphic.text?.p ?? []) : [];
  return lines
    .map(({ text }) => text)
    .join('\n')
    .trim();
}

/** Names what lies over the cells and can't be shown here, in the first free cell from where it begins. */
export function nameDrawings({ drawings = [] }: Sheet, cells: NamedCells['cellData']) {
  for (const { anchor, content } of drawings) {
    const name = content.map(nameOf).filter(Boolean).join(' ');
    const { row, col } = 'from' in anchor ? anchor.from : { row: 0, col: 0 };
    let column = col;
    while (cells[row]?.[column]) column++;
    if (name && row < MOST_ROWS && column < MOST_COLUMNS) cells[row] = { ...cells[row], [column]: { v: name } };
  }
}

/** A link on a cell as the formula that does the same, since a link would lead nowhere here. */
export function linkFormula(text: unknown, address = '') {
  const isNamed = typeof text === 'string' && text !== '' && !address.endsWith(text);
  const quoted = (words: string) => `"${words.replaceAll('"', '""')}"`;
  return isNamed && isSafeLink(address) ? `=HYPERLINK(${quoted(address)},${quoted(text)})` : undefined;
}

/** Comments on cells, in a sheet of its own at the end. */
export function commentsIn({ sheets, people = [] }: Book): NamedCells[] {
  const names = new Map(people.map(({ id, displayName }) => [id, displayName]));
  const rows = sheets.flatMap(({ name, notes = [], comments = [] }) => [
    // Newer comments stand a second time among the notes, for older programs.
    ...notes
      .filter(({ ref }) => !comments.some((comment) => comment.ref === ref))
      .map(({ ref, author, text }) => [name, ref, author, text]),
    ...comments.map(({ ref, personId, text }) => [name, ref, names.get(personId) ?? '', text]),
  ]);
  if (rows.length === 0) return [];
  const taken = new Set(sheets.map(({ name }) => name.toLowerCase()));
  const title = ['Comments', 'Comments on cells'].find((one) => !taken.has(one.toLowerCase())) ?? 'Comments here';
  const byPlace = <Item, Kept>(items: Item[], keep: (item: Item) => Kept) =>
    Object.fromEntries(items.map((item, place) => [place, keep(item)]));
  const lines = [['Sheet', 'Cell', 'By', 'Comment'], ...rows];
  return [{ name: title, cellData: byPlace(lines, (line) => byPlace(line, (v) => ({ v }))) }];
}
