import { strFromU8, strToU8 } from 'fflate';

import { partReader } from './parts';
import { attribute, elements } from './xml';

type Files = Record<string, Uint8Array>;

/** References in a document that may lead nowhere: the part, how it refers, and what it means there. */
const REFERENCES: [part: string, reference: RegExp, others: string, tag: RegExp, id: string][] = [
  ['document', /<w:footnoteReference\s[^<>]*?w:id="([^"]*)"[^<>]*>/g, 'footnotes', /^w:footnote$/, 'w:id'],
  ['document', /<w:endnoteReference\s[^<>]*?w:id="([^"]*)"[^<>]*>/g, 'endnotes', /^w:endnote$/, 'w:id'],
  ['numbering', /<w:numStyleLink\s[^<>]*?w:val="([^"]*)"[^<>]*>/g, 'styles', /^w:style$/, 'w:styleId'],
];

/** A document without references to notes and styles that are not there, over which the library stumbles. */
export function withoutLooseEnds(files: Files): Files {
  const whole = { ...files };
  const read = partReader(files);
  for (const [part, reference, others, tag, id] of REFERENCES) {
    const [name, file] = [`word/${part}.xml`, whole[`word/${part}.xml`]];
    if (!file || !files[`word/${others}.xml`]) continue;
    const known = new Set(elements(read(`word/${others}.xml`), tag).map((one) => attribute(one, id)));
    whole[name] = strToU8(strFromU8(file).replace(reference, (found, wanted) => (known.has(wanted) ? found : '')));
  }
  return whole;
}
