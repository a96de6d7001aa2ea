import type { Node } from 'prosemirror-model';
import { type Command, type EditorState, Plugin, PluginKey, type Selection, type Transaction } from 'prosemirror-state';

import type { RichDoc } from '@/shared/docs';

import { mergeDocs } from '../../merging';
import { stepTo, wayTo } from './renewing';
import { readDoc, writeDoc } from './richDoc';

/** What somebody has done without a pause: the text and the selection before and after it. */
type Deed = {
  before: Node;
  after: Node;
  start: Selection;
  end: Selection;
  time: number;
  composition: unknown;
};

/** What can be taken back, and what of that can be done again. */
type Deeds = { done: Deed[]; undone: Deed[] };

/** The mark of a change that takes a deed back: the list in which that stood, and where it had ended. */
type Taken = { from: keyof Deeds; start: Selection };

/** How many milliseconds after the last letter the next one is still part of the same deed. */
const PAUSE = 500;

/** How many deeds can be taken back. */
const MOST = 100;

const key = new PluginKey<Deeds>('deeds');

/**
 * A text without something that was done to it earlier. What others have written since then stays, as it does wherever
 * two people write at once.
 */
function without({ before, after }: Deed, text: Node) {
  if (after.eq(text)) return before;
  const [was, is, back] = [after, text, before].map((doc) => writeDoc(doc) as RichDoc) as [RichDoc, RichDoc, RichDoc];
  return readDoc(mergeDocs(was, is, back));
}

/** A selection where its words are in another text. */
const follow = (selection: Selection, doc: Node, next: Node) =>
  selection.getBookmark().map(wayTo(doc, next).cursor).resolve(next);

const takeBack =
  (from: keyof Deeds): Command =>
  (state, dispatch) => {
    const { doc, tr } = state;
    const deed = key.getState(state)?.[from].at(-1);
    if (!deed) return false;
    tr.step(stepTo(doc, without(deed, doc))).setMeta('addToHistory', false);
    tr.setMeta(key, { from, start: follow(deed.end, deed.after, doc) } satisfies Taken);
    dispatch?.(tr.setSelection(follow(deed.start, deed.before, tr.doc)).scrollIntoView());
    return true;
  };

export const undo = takeBack('done');
export const redo = takeBack('undone');

/** The ways to undo something that are no keys, such as shaking a phone. */
const WAYS: Record<string, Command> = { historyUndo: undo, historyRedo: redo };

/** Adds a change to the deeds of the person who has made it. */
function remember(change: Transaction, { done, undone }: Deeds, was: EditorState, is: EditorState): Deeds {
  const { time } = change;
  const composition = change.getMeta('composition');
  const deed = { before: was.doc, after: is.doc, start: was.selection, end: is.selection, time, composition };
  const taken: Taken | undefined = change.getMeta(key);
  if (taken) {
    const back = { ...deed, start: taken.start, time: 0 }; // What is typed next is a deed of its own.
    if (taken.from === 'done') return { done: done.slice(0, -1), undone: [...undone, back] };
    return { done: [...done, back], undone: undone.slice(0, -1) };
  }
  const last = done.at(-1);
  const isSoon = last && (time - last.time < PAUSE || (composition && composition === last.composition));
  const goesOn = isSoon && last.after === was.doc && last.end.eq(was.selection);
  const whole = goesOn ? { ...deed, before: last.before, start: last.start } : deed;
  return { done: [...(goesOn ? done.slice(0, -1) : done), whole].slice(-MOST), undone: [] };
}

/** Makes what the editor itself has added to a change, such as missing cells of a table, a part of the last deed. */
const goOn = (deeds: Deed[], { doc: after, selection: end }: EditorState) =>
  deeds.map((deed, at) => (at === deeds.length - 1 ? { ...deed, after, end } : deed));

/** Remembers what somebody does, so that they can take it back, and nothing that others have done. */
export const deeds = () =>
  new Plugin<Deeds>({
    key,
    state: {
      init: () => ({ done: [], undone: [] }),
      apply(change, deeds, was, is) {
        const cause: Transaction = change.getMeta('appendedTransaction') ?? change;
        const taken: Taken | undefined = cause.getMeta(key);
        if (!change.docChanged || (!taken && cause.getMeta('addToHistory') === false)) return deeds;
        if (cause === change) return remember(change, deeds, was, is);
        const list = taken?.from === 'done' ? 'undone' : 'done';
        return { ...deeds, [list]: goOn(deeds[list], is) };
      },
    },
    props: {
      handleDOMEvents: {
        beforeinput: (view, event) => {
          const act = view.editable && WAYS[event.inputType];
          if (!act) return false;
          event.preventDefault();
          return act(view.state, view.dispatch);
        },
      },
    },
  });
