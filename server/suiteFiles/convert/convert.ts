import { readFileSync } from 'node:fs';

import { richDocFromPlainText, splitName } from '@/shared';
import { cut } from '@/shared/basics/cut';

import { Refusal, refuse } from '../../core/refusals';
import type { Kind } from '../kinds';
import { readDeck } from './decks';
import { readDocx } from './documents';
import { readPpt } from './oldDecks';
import { readXls } from './oldWorkbooks';
import { richDocFromMarkdown } from './richText';
import { readText } from './texts';
import { readTable, readXlsx } from './workbooks';

/**
 * The largest content of a converted file. Editors send it back whole at each save, and the server takes no more than
 * 12 MB, so it may grow a little.
 */
const MOST_BYTES = 10e6;

type Reader = (bytes: Uint8Array, title: string) => unknown;

const readMarkdown: Reader = (bytes) => richDocFromMarkdown(readText(bytes));

const READERS: Record<Kind['area'], Record<string, Reader>> = {
  docs: {
    txt: (bytes) => richDocFromPlainText(readText(bytes)),
    md: readMarkdown,
    markdown: readMarkdown,
    docx: readDocx,
  },
  sheets: { csv: readTable(), tsv: readTable('\t'), xls: readXls, xlsx: readXlsx },
  slides: { odp: readDeck, ppt: readPpt, pptx: readDeck },
};

/** The title and the content that an editor makes of a file. The file itself stays as it is. */
export async function convert({ area }: Pick<Kind, 'area'>, name: string, bytes: Uint8Array) {
  const { stem, ending } = splitName(name);
  const readers = READERS[area];
  const format = ending.slice(1).toLowerCase();
  const read = Object.hasOwn(readers, format) ? readers[format] : undefined;
  const known = Object.keys(readers).map((one) => `.${one}`);
  if (!read)
    return refuse(415, `Files like “${name}” cannot be opened here. Save it as ${known.at(-1)} and try again.`);
  const title = cut(stem, 200);
  try {
    const body = await read(bytes, title);
    if (Buffer.byteLength(JSON.stringify(body)) > MOST_BYTES) refuse(413, 'This file is too large to edit here.');
    return { title, body };
  } catch (failure) {
    if (failure instanceof Refusal) throw failure;
    return refuse(400, `“${name}” cannot be read. It may be damaged.`);
  }
}

type FileOnDisk = Pick<Kind, 'area'> & { name: string; path: string };

export const convertFile = ({ area, name, path }: FileOnDisk) => convert({ area }, name, readFileSync(path));
