import { Fragment, type Node, Slice } from 'prosemirror-model';
import { type EditorState, TextSelection } from 'prosemirror-state';
import { ReplaceStep, StepMap } from 'prosemirror-transform';

import { differencesWithin } from '@/shared/basics/differences';
import { wordsOf } from '@/shared/basics/words';

/** The words of a text line by line, with the beginnings and ends of what holds them, and where each begins. */
function linesOf(doc: Node) {
  const lines: string[][] = [[]];
  const places = [0];
  const add = (name: string, size = 1) => {
    lines.at(-1)?.push(name);
    places.push((places.at(-1) ?? 0) + size);
  };
  const take = (node: Node) => {
    if (node.isTextblock)
      for (const word of wordsOf(node.textBetween(0, node.content.size, '', '\n'))) add(word, word.length);
    else
      for (const child of node.children) {
        if (child.isTextblock) lines.push([]);
        add(` ${child.type.name}`); // No word begins with a blank, so this can't be one.
        if (child.isLeaf) continue;
        take(child);
        add(' end');
      }
  };
  take(doc);
  const sizeOf = (start: number, count: number) => (places[start + count] ?? 0) - (places[start] ?? 0);
  return { lines, sizeOf };
}

/** Maps each place in a text to its place in another one. */
function wayTo(doc: Node, next: Node) {
  const [before, after] = [linesOf(doc), linesOf(next)];
  const ranges = differencesWithin(before.lines, after.lines).flatMap(({ from, gone, at, come }) => [
    before.sizeOf(0, from),
    before.sizeOf(from, gone),
    after.sizeOf(at, come),
  ]);
  return new StepMap(ranges);
}

/**
 * Turns the text into another one. The cursor stays with the word that it is at, and what the person has done can still be
 * undone: the editor hears word by word what has moved, and not that all is new.
 */
export function turnInto({ doc, tr, selection, storedMarks }: EditorState, next: Node) {
  const way = wayTo(doc, next);
  // Unchanged blocks stay the same objects, or the page would draw all of them anew.
  const known = new Map(doc.children.map((block) => [JSON.stringify(block), block]));
  const blocks = Fragment.from(next.children.map((block) => known.get(JSON.stringify(block)) ?? block));
  const turn = new ReplaceStep(0, doc.content.size, new Slice(blocks, 0, 0));
  tr.step(Object.assign(turn, { getMap: () => way }));
  // New text right behind the cursor stays behind it.
  const behind = { map: (place: number) => way.map(place, -1), mapResult: (place: number) => way.mapResult(place, -1) };
  if (selection instanceof TextSelection) tr.setSelection(selection.map(tr.doc, behind));
  return tr.setStoredMarks(storedMarks);
}
