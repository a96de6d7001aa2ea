import { posix } from 'node:path';

import { strFromU8, strToU8 } from 'fflate';

import { cellName } from '@/shared/workbook';

import { placeOf } from './workbook';

type Files = Record<string, Uint8Array>;

/** Whether a part is a sheet. The folders have these names nearly everywhere, though any others would do as well. */
export const isSheet = (name: string) => /(^|\/)(worksheets\/[^/]+|sheet\d*)\.xml$/.test(name);

/** Drops references to parts that are not there: some programs name a sheet of styles that they have not written. */
const withoutDeadLinks = (files: Files, folder: string) => (text: string) =>
  text.replace(/<Relationship\s[^<>]*>/g, (link) => {
    const target = /Target="([^"]*)"/.exec(link)?.[1] ?? '';
    return posix.resolve('/', folder, target).slice(1) in files ? link : '';
  });

const withPlainDates = (text: string) => text.replace(/(<(?:\w+:)?workbookPr\s[^<>]*date1904=)"true"/, '$1"1"');

/** The prefix of references to other parts. It is "r:" nearly everywhere, though any other would do as well. */
const PREFIX = /xmlns:(?!r=)([\w.-]+)="[^"]*\/officeDocument\/(?:2006\/)?relationships"/;
function withUsualIds(text: string) {
  const [declared, prefix] = PREFIX.exec(text) ?? [];
  return declared ? text.replaceAll(` ${prefix}:id=`, ' r:id=') : text;
}

const UNPLACED = /<(?:\w+:)?(?:row|c)(?![^<>]*\sr=)[\s/>]/;

/** Numbers rows and cells where a program has left that out, since each follows the one before it. */
function withPlaces(text: string) {
  if (!UNPLACED.test(text)) return text;
  let [row, column] = [-1, -1];
  return text.replace(/<((?:\w+:)?(row|c))(?=[\s/>])([^<>]*)>/g, (tag, name, kind, rest) => {
    const place = /\sr="([^"]*)"/.exec(rest)?.[1];
    if (kind === 'row') [row, column] = [place ? Number(place) - 1 : row + 1, -1];
    else column = place ? placeOf(place).column : column + 1;
    return place ? tag : `<${name} r="${kind === 'row' ? row + 1 : cellName(row, column)}"${rest}>`;
  });
}

/**
 * Formats for days and times that Japanese, Chinese and Korean workbooks use by their numbers alone. Which part of a day
 * comes first differs between them.
 */
const FORMATS = [27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 50, 51, 52, 53, 54, 55, 56, 57, 58]
  .map((id) => ({ id, code: { 32: 'h:mm', 33: 'h:mm:ss' }[id] ?? 'yyyy-mm-dd' }))
  .map(({ id, code }) => `numFmt numFmtId="${id}" formatCode="${code}"/>`);
const withEasternDays = (text: string) =>
  text.replace(/<(\w+:)?styleSheet(?=[\s>])[^<>]*(?<!\/)>/, (tag, prefix = '') => {
    const formats = FORMATS.map((format) => `<${prefix}${format}`).join('');
    return `${tag}<${prefix}numFmts>${formats}</${prefix}numFmts>`;
  });

/** What has to be mended in a part, if anything. */
function mendFor(name: string, files: Files): ((text: string) => string) | undefined {
  const { dir, base } = posix.parse(name);
  if (base === 'workbook.xml.rels') return withoutDeadLinks(files, posix.dirname(dir));
  if (base === 'styles.xml') return withEasternDays;
  if (base !== 'workbook.xml' && !isSheet(name)) return undefined;
  return (text) => withPlainDates(withPlaces(withUsualIds(text)));
}

/** A workbook with all that the library needs, and that not every program writes. */
export const withoutGaps = (files: Files): Files =>
  Object.fromEntries(
    Object.entries(files).map(([name, file]) => {
      const mend = mendFor(name, files);
      return [name, mend ? strToU8(mend(strFromU8(file))) : file];
    }),
  );
