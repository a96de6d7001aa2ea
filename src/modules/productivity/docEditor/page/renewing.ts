import { Fragment, type Node, Slice } from 'prosemirror-model';
import { type EditorState, TextSelection } from 'prosemirror-state';
import { type Mappable, ReplaceStep, StepMap } from 'prosemirror-transform';

import { differencesWithin, isWord } from '@/shared/basics/differences';
import { joinedIn, wordsOf } from '@/shared/basics/words';

const sizeOf = (blocks: readonly Node[]) => blocks.reduce((sum, { nodeSize }) => sum + nodeSize, 0);

/** The blocks in which two texts differ, and where they begin. */
function changedIn(doc: Node, next: Node) {
  const [was, is] = [doc.children, next.children];
  const least = Math.min(was.length, is.length);
  const isKept = (at: number, there: number) => was.at(at)?.eq(is.at(there) as Node);
  let [start, end] = [0, 0];
  while (start < least && isKept(start, start)) start++;
  while (end < least - start && isKept(-1 - end, -1 - end)) end++;
  return {
    start: sizeOf(was.slice(0, start)),
    was: was.slice(start, was.length - end),
    is: is.slice(start, is.length - end),
  };
}

/** Blocks as texts. A block never changes, and is written once. */
const texts = new WeakMap<Node, string>();
function textOf(block: Node) {
  const text = texts.get(block) ?? JSON.stringify(block);
  texts.set(block, text);
  return text;
}

/** The blocks with words that two texts have in common: nobody has to look into them. */
function sharedBy(was: readonly Node[], is: readonly Node[]) {
  const texts = new Set(was.map(textOf));
  return new Set(
    is
      .filter(({ textContent }) => textContent.trim())
      .map(textOf)
      .filter((text) => texts.has(text)),
  );
}

/** The words of some blocks line by line, with the beginnings and ends of what holds them, and where each begins. */
function linesOf(blocks: readonly Node[], start: number, shared: Set<string>, divide: (word: string) => string[]) {
  const lines: string[][] = [[]];
  const places = [start];
  const add = (name: string, size = 1) => {
    lines.at(-1)?.push(name);
    places.push((places.at(-1) ?? 0) + size);
  };
  const take = (node: Node) => {
    if (node.isTextblock) lines.push([]);
    add(` ${node.type.name}`); // No word begins with a blank, so this can't be one.
    if (node.isLeaf) return;
    if (node.isTextblock)
      for (const word of wordsOf(node.textBetween(0, node.content.size, '', '\n')).flatMap(divide))
        add(word.trim() ? word : lines.at(-1)?.at(-1) + word, word.length); // A blank belongs to the word before it.
    else node.children.forEach(take);
    add(' end');
  };
  for (const block of blocks) {
    const text = textOf(block);
    if (shared.has(text)) {
      lines.push([]);
      add(text, block.nodeSize);
    } else take(block);
  }
  return { lines, names: lines.flat(), places };
}

const isOnce = (name: string, names: string[]) =>
  names.includes(name) && names.indexOf(name) === names.lastIndexOf(name);

/**
 * Maps each place in a text to its place in another one. A cursor goes further: it follows a word that was moved, and
 * new text right behind it stays behind it.
 */
export function wayTo(doc: Node, next: Node) {
  const { start, was, is } = changedIn(doc, next);
  const shared = sharedBy(was, is);
  const changed = [was, is].map((blocks) => blocks.filter((block) => !shared.has(textOf(block))));
  const words = changed.map((blocks) =>
    blocks.flatMap((block) => wordsOf(block.textBetween(0, block.content.size, '\n', '\n'))),
  );
  const divide = joinedIn(words, 1);
  const [before, after] = [linesOf(was, start, shared, divide), linesOf(is, start, shared, divide)];
  const placeIn = ({ places }: typeof before, at: number) => places[at] ?? 0;
  const ranges = differencesWithin(before.lines, after.lines).flatMap(({ from, gone, at, come }) => [
    placeIn(before, from),
    placeIn(before, from + gone) - placeIn(before, from),
    placeIn(after, at + come) - placeIn(after, at),
  ]);
  const way = new StepMap(ranges);
  const cursor: Mappable = {
    mapResult: (place) => way.mapResult(place, -1),
    map: (place) => {
      const { pos, deletedBefore } = way.mapResult(place, -1);
      const at = before.places.findIndex((end) => end >= place) - 1;
      const word = before.names[at] ?? '';
      const isMoved = deletedBefore && isWord(word) && isOnce(word, before.names) && isOnce(word, after.names);
      return isMoved ? placeIn(after, after.names.indexOf(word)) + place - placeIn(before, at) : pos;
    },
  };
  return { way, cursor };
}

/** The step from a text to another one. */
export function stepTo(doc: Node, next: Node) {
  const { start, was, is } = changedIn(doc, next);
  // Unchanged blocks stay the same objects, or the page would draw all of them anew.
  const known = new Map(was.map((block) => [textOf(block), block]));
  const blocks = Fragment.from(is.map((block) => known.get(textOf(block)) ?? block));
  return new ReplaceStep(start, start + sizeOf(was), new Slice(blocks, 0, 0));
}

/** Turns the text into another one, which is no deed of the person's own. The cursor stays with the word that it is at. */
export function turnInto({ doc, tr, selection, storedMarks }: EditorState, next: Node) {
  const { way, cursor } = wayTo(doc, next);
  tr.step(Object.assign(stepTo(doc, next), { getMap: () => way }));
  if (selection instanceof TextSelection) tr.setSelection(selection.map(tr.doc, cursor));
  return tr.setStoredMarks(storedMarks).setMeta('addToHistory', false);
}
