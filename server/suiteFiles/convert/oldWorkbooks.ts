import { read, set_cptable, utils, type WorkBook, write } from '@e965/xlsx';

import { partIn } from './oldFiles';
import { readText } from './texts';
import { refuseSealed } from './unpack';
import { checkPlace, readTable, readXlsx } from './workbooks';

const AS_WRITTEN = { cellNF: true, cellText: false, cellHTML: false };

/** Reads a workbook without its formulas where the library knows one of them not at all. */
function readBook(data: Buffer | string, type: 'buffer' | 'string') {
  try {
    return read(data, { ...AS_WRITTEN, type });
  } catch {
    return read(data, { ...AS_WRITTEN, type, cellFormula: false });
  }
}

/** What the library writes in place of a part of a formula that it can't read. */
const UNREAD = /(?<!["\w])undefined(?!["\w])/;

/** The library refuses to write longer names, which some programs give to sheets. */
const LONGEST_NAME = 31;

async function convertBook(book: WorkBook, title: string) {
  const names = [...book.SheetNames];
  for (const [index, name] of names.entries()) {
    const sheet = book.Sheets[name] ?? {};
    const end = { r: 0, c: 0 };
    for (const [place, cell] of Object.entries(sheet)) {
      if (place.startsWith('!')) continue;
      const { r, c } = utils.decode_cell(place);
      checkPlace(name, r, c);
      [end.r, end.c] = [Math.max(end.r, r), Math.max(end.c, c)];
      if (UNREAD.test(cell.f)) delete cell.f;
    }
    // Sheets often claim to be larger, and the library would go through all of that.
    sheet['!ref'] = utils.encode_range({ s: { r: 0, c: 0 }, e: end });
    if (name.length <= LONGEST_NAME) continue;
    const short = `${name.slice(0, 20)} ${index}`;
    book.SheetNames[index] = short;
    book.Sheets[short] = sheet;
  }
  const made = await readXlsx(write(book, { type: 'buffer', bookType: 'xlsx' }), title);
  for (const [index, name] of names.entries()) Object.assign(made.sheets[made.sheetOrder[index] ?? ''] ?? {}, { name });
  return made;
}

/**
 * The kind of record that names the workbook of a formula, and how long that name may be. A longer one stands for the
 * workbook itself.
 */
const [BOOK, LONGEST] = [0x01ae, 255];
/** Characters that no name of a sheet begins with. */
const [FIRST_MARK, MARKS] = [0x80, 32];

/**
 * The library forgets which workbook a formula leads to, and "[Prices.xls]Lamps!A1" would give what stands in the own
 * sheet "Lamps". So the sheets of other workbooks are marked in place of their first letter. Gives what they stand for.
 */
function markOthers(stream: Buffer) {
  const others: [marked: string, name: string][] = [];
  for (let at = 0, end = 0; at + 4 < stream.length; at = end) {
    end = at + 4 + stream.readUInt16LE(at + 2);
    let book: string | undefined;
    for (let place = at + 6; stream.readUInt16LE(at) === BOOK && place + 3 < Math.min(end, stream.length); ) {
      const [length, first, width] = [stream.readUInt16LE(place), place + 3, stream[place + 2] ? 2 : 1];
      if (length > LONGEST) break;
      place = first + length * width;
      const name = stream.toString(width === 2 ? 'utf16le' : 'latin1', first, place);
      if (book === undefined) book = /[^\p{Cc}/\\]*$/u.exec(name)?.[0] ?? '';
      else {
        const mark = FIRST_MARK + (others.length % MARKS);
        stream.fill(0, first, first + width)[first] = mark;
        others.push([String.fromCharCode(mark) + name.slice(1), `[${book}]${name}`]);
      }
    }
  }
  return others;
}

async function readStream(stream: Buffer, title: string) {
  set_cptable(await import('@e965/xlsx/dist/cpexcel.full.mjs')); // The character sets of before 1997, which take long to load.
  const others = markOthers(stream);
  const book = await convertBook(readBook(stream, 'buffer'), title);
  for (const { cellData } of others.length > 0 ? Object.values(book.sheets) : [])
    for (const cell of Object.values(cellData).flatMap((row) => Object.values(row)))
      for (const [marked, name] of others) if (cell.f) cell.f = cell.f.replaceAll(marked, name);
  return book;
}

/** The tables of a page, which many programs save under the name of a workbook. */
const tablesIn = (page: string) => {
  const { Sheets } = read(page, { type: 'string', raw: true });
  return Buffer.from(
    Object.values(Sheets)
      .map((sheet) => utils.sheet_to_csv(sheet))
      .join('\n'),
  );
};

const isXml = (text: string) => text.includes('urn:schemas-microsoft-com:office:spreadsheet');

/** Reads a workbook of before 2007, or whatever else goes by that name. */
export async function readXls(bytes: Uint8Array, title: string) {
  const [first, second = 0] = bytes;
  if (first === 0x50 && second === 0x4b) return readXlsx(bytes, title);
  try {
    if (first === 0xd0) return await readStream(partIn(bytes, '/Workbook', '/Book'), title);
    if (first === 0x09 && second <= 8) return await readStream(Buffer.from(bytes), title);
  } catch (failure) {
    return String(failure).includes('password') ? refuseSealed() : Promise.reject(failure);
  }
  const text = readText(bytes);
  if (isXml(text)) return convertBook(readBook(text, 'string'), title);
  return /^\s*</.test(text) ? readTable(',')(tablesIn(text), title) : readTable()(bytes, title);
}
