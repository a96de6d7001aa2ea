import { posix } from 'node:path';

import { strFromU8 } from 'fflate';

import { attribute, elements, parseXml, textOf, type XmlNode } from './xml';

type Read = (name: string) => XmlNode[];

/** Reads the parts of an office file by their names. Those that are not there hold nothing. */
export const partReader =
  (files: Record<string, Uint8Array>): Read =>
  (name) => {
    const file = files[name];
    return file ? parseXml(strFromU8(file)) : [];
  };

/** The other parts that a part names. */
export function linksOf(read: Read, name: string) {
  const { dir, base } = posix.parse(name);
  return elements(read(`${dir}/_rels/${base}.rels`), /^Relationship$/).map((link) => ({
    id: attribute(link, 'Id'),
    type: attribute(link, 'Type'),
    name: posix.resolve('/', dir, attribute(link, 'Target')).slice(1),
  }));
}

/** The lines of a diagram, which stand in a part of their own. */
export const diagramLines = (read: Read, links: ReturnType<typeof linksOf>, id = '') =>
  elements(read(links.find((link) => link.id === id)?.name ?? ''), /^a:p$/)
    .map((line) => textOf(line).trim())
    .filter(Boolean);
