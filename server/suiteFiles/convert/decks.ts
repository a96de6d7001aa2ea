import { emptyPresentation, type SlideDeck } from '@/shared';
import { textSlide } from '@/shared/slideLayouts';

import { refuse } from '../../core/refusals';
import { diagramLines, linksOf, partReader } from './parts';
import { withSymbols } from './symbols';
import { unpack } from './unpack';
import { attribute, childrenOf, elements, tagOf, textOf, type XmlNode } from './xml';

/** What a slide says: first its title, then the rest. */
type Said = { texts: string[]; notes: string };

const LINE = /^(a:p|text:[ph])$/;
const ROW = /^(a:tr|table:table-row)$/;
const CELL = /^(a:tc|table:table-cell)$/;

export const linesIn = (node: XmlNode) => withSymbols(elements([node], LINE).map(textOf).join('\n').trim());

/** Lines of text as newer presentations hold them. */
export const paragraphs = (lines: string[]): XmlNode[] => lines.map((line) => ({ 'a:p': [{ '#text': line }] }));

const rowOf = (row: XmlNode) =>
  elements([row], CELL)
    .map((cell) => linesIn(cell).replaceAll('\n', ' '))
    .join(' | ');

/** Pictures and the like, which a slide shows here by their names. */
const FIGURES: [tag: RegExp, name: string][] = [
  [/^(c|cx):chart$/, 'Chart'],
  [/^dgm:relIds$/, 'Diagram'],
  [/^draw:object$/, 'Chart'],
  [/^(p:pic|draw:image)$/, 'Image'],
  [/^(p:oleObj|draw:plugin)$/, 'Object'],
];

function figureIn(shape: XmlNode) {
  const [, name] = FIGURES.find(([tag]) => elements([shape], tag).length > 0) ?? [];
  const [about] = elements([shape], /^(p:cNvPr|svg:(title|desc))$/);
  const words = about && (attribute(about, 'descr') || textOf(about)).replace(/\s+/g, ' ').trim();
  return name && `[${words || name}]`;
}

const placeOf = (shape: XmlNode) =>
  elements([shape], /^p:ph$/)
    .map((place) => attribute(place, 'type'))
    .join('') || attribute(shape, 'presentation:class');

/** Whether a shape says no more than the number of its slide. */
const isNumber = (shape: XmlNode) =>
  /^(sldNum|page-number)$/.test(placeOf(shape)) ||
  elements([shape], /^(a:fld|text:page-number)$/).some(
    (field) => ['slidenum', ''].includes(attribute(field, 'type')) && textOf(field) === linesIn(shape),
  );

/** Whether a shape repeats what stands at the edge of each slide: a line about the talk, or its day. */
const isAtEdge = (shape: XmlNode) => /^(dt|date-time|ftr|footer)$/.test(placeOf(shape));

/** What stands on a slide: its title, the other texts, the names of what is not shown here, and what is at its edge. */
export function textsOf(shapes: XmlNode[]) {
  const said = shapes.flatMap((shape) => {
    if (isNumber(shape)) return [];
    const table = elements([shape], ROW).map(rowOf).join('\n');
    const words = table || linesIn(shape);
    const text = isAtEdge(shape) ? '' : words;
    return {
      text,
      isTable: table !== '',
      isTitle: /title$/i.test(placeOf(shape)),
      last: text ? '' : words || figureIn(shape),
    };
  });
  const written = said.filter(({ text }) => text).toSorted((a, b) => Number(b.isTitle) - Number(a.isTitle));
  const last = said.flatMap((shape) => shape.last || []).join('\n');
  const texts = [...written.map(({ text }) => text), last].filter(Boolean);
  return written[0]?.isTable === false ? texts : ['', ...texts];
}

const isNotes = (node: XmlNode) => tagOf(node) === 'presentation:notes';

/** The slides of an OpenDocument presentation, which all stand in one file. */
const readOdp = (content: XmlNode[]): Said[] =>
  elements(content, /^draw:page$/).map((page) => ({
    texts: textsOf(
      elements(
        childrenOf(page).filter((node) => !isNotes(node)),
        /^draw:(?!(g|a)$)/,
      ),
    ),
    notes: elements(childrenOf(page).filter(isNotes), /^draw:text-box$/)
      .map(linesIn)
      .join('\n'),
  }));

/**
 * The slides of a newer presentation. Slides and notes stand in files of their own, and name each other. Each slide is
 * there once, however often it is named.
 */
function readPptx(read: (name: string) => XmlNode[]): Said[] {
  const links = new Map(linksOf(read, 'ppt/presentation.xml').map(({ id, name }) => [id, name]));
  const slides = elements(read('ppt/presentation.xml'), /^p:sldId$/).map((slide) =>
    links.get(attribute(slide, 'r:id')),
  );
  return [...new Set(slides)].map((name = '') => {
    const linked = linksOf(read, name);
    const notes = linked.find(({ type }) => type.endsWith('/notesSlide'))?.name ?? '';
    const withWords = (shape: XmlNode) => {
      const [diagram] = elements([shape], /^dgm:relIds$/);
      const lines = diagram ? diagramLines(read, linked, attribute(diagram, 'r:dm')) : [];
      return lines.length > 0 ? { 'p:sp': paragraphs(lines) } : shape;
    };
    const comments = linked
      .filter(({ type }) => type.endsWith('/comments'))
      .flatMap((comment) => elements(read(comment.name), /^(p:text|a:p)$/).map(textOf))
      .flatMap((comment) => (comment.trim() ? `[Comment: ${comment.trim()}]` : []));
    return {
      texts: textsOf(elements(read(name), /^p:(sp|pic|graphicFrame)$/).map(withWords)),
      notes: elements(read(notes), /^p:sp$/)
        .filter((shape) => placeOf(shape) === 'body')
        .map(linesIn)
        .filter(Boolean)
        .concat(comments)
        .join('\n'),
    };
  });
}

export function deckOf(title: string, slides: Said[]): SlideDeck {
  if (slides.length === 0) return refuse(400, 'There are no slides in this file.');
  return {
    ...emptyPresentation(title),
    slides: slides.map(({ texts, notes }, index) => ({
      ...textSlide(
        `Slide ${index + 1}`,
        texts.map((text) => text.replaceAll('<number>', String(index + 1))), // Some programs write this for a slide's number.
      ),
      notes,
    })),
  };
}

export function readDeck(bytes: Uint8Array, title: string): SlideDeck {
  const files = unpack(bytes);
  const read = partReader(files);
  return deckOf(title, files['content.xml'] ? readOdp(read('content.xml')) : readPptx(read));
}
