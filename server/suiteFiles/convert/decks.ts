import { posix } from 'node:path';

import { strFromU8 } from 'fflate';

import { emptyPresentation, type SlideDeck } from '@/shared';
import { textSlide } from '@/shared/slideLayouts';

import { refuse } from '../../core/refusals';
import { unpack } from './unpack';
import { attribute, childrenOf, elements, parseXml, tagOf, type XmlNode } from './xml';

/** What a slide says: first its title, then the rest. */
type Said = { texts: string[]; notes: string };

const BREAKS: Record<string, string> = { 'a:br': '\n', 'text:line-break': '\n', 'text:s': ' ', 'text:tab': ' ' };

const textOf = (node: XmlNode): string =>
  BREAKS[tagOf(node)] ?? String(node['#text'] ?? childrenOf(node).map(textOf).join(''));

const linesIn = (node: XmlNode, line: RegExp) => elements(childrenOf(node), line).map(textOf).join('\n').trim();

const textsIn = (nodes: XmlNode[], box: RegExp, line: RegExp) =>
  elements(nodes, box)
    .map((node) => linesIn(node, line))
    .filter(Boolean);

const isNotes = (node: XmlNode) => tagOf(node) === 'presentation:notes';

/** An open document: all slides stand in one file. */
const readOdp = (content: XmlNode[]): Said[] =>
  elements(content, /^draw:page$/).map((page) => ({
    texts: textsIn(
      childrenOf(page).filter((node) => !isNotes(node)),
      /^draw:frame$/,
      /^text:[ph]$/,
    ),
    notes: textsIn(childrenOf(page).filter(isNotes), /^draw:text-box$/, /^text:[ph]$/).join('\n'),
  }));

/** Slides and notes stand in files of their own, and name each other. */
function readPptx(read: (name: string) => XmlNode[]): Said[] {
  const linksOf = (name: string) => {
    const { dir, base } = posix.parse(name);
    return elements(read(`${dir}/_rels/${base}.rels`), /^Relationship$/).map((link) => ({
      id: attribute(link, 'Id'),
      type: attribute(link, 'Type'),
      name: posix.resolve('/', dir, attribute(link, 'Target')).slice(1),
    }));
  };
  const links = linksOf('ppt/presentation.xml');
  return elements(read('ppt/presentation.xml'), /^p:sldId$/).map((slide) => {
    const name = links.find(({ id }) => id === attribute(slide, 'r:id'))?.name ?? '';
    const notes = linksOf(name).find(({ type }) => type.endsWith('/notesSlide'))?.name ?? '';
    const isBody = (shape: XmlNode) => elements([shape], /^p:ph$/).some((place) => attribute(place, 'type') === 'body');
    return {
      texts: textsIn(read(name), /^p:(sp|graphicFrame)$/, /^a:p$/),
      notes: textsIn(elements(read(notes), /^p:sp$/).filter(isBody), /^p:sp$/, /^a:p$/).join('\n'),
    };
  });
}

export function readDeck(bytes: Uint8Array, title: string): SlideDeck {
  const files = unpack(bytes);
  const read = (name: string) => {
    const file = files[name];
    return file ? parseXml(strFromU8(file)) : [];
  };
  const slides = files['content.xml'] ? readOdp(read('content.xml')) : readPptx(read);
  if (slides.length === 0) return refuse(400, 'There are no slides in this file.');
  return {
    ...emptyPresentation(title),
    slides: slides.map(({ texts, notes }, index) => ({ ...textSlide(`Slide ${index + 1}`, texts), notes })),
  };
}
