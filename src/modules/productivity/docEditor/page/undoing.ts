import type { Node } from 'prosemirror-model';
import { type Command, Plugin, PluginKey, type SelectionBookmark } from 'prosemirror-state';

import type { RichDoc } from '@/shared/docs';

import { mergeDocs } from '../../merging';
import { turnInto, wayTo } from './renewing';
import { readDoc, writeDoc } from './richDoc';

/** What somebody has done without a pause: the text before and after it, and where the cursor was. */
type Deed = {
  before: Node;
  after: Node;
  selection: SelectionBookmark;
  end: number;
  time: number;
  composition: unknown;
};

/** What can be taken back, and what of that can be done again. */
type Deeds = { done: Deed[]; undone: Deed[] };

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

const takeBack =
  (list: keyof Deeds): Command =>
  (state, dispatch) => {
    const deed = key.getState(state)?.[list].at(-1);
    if (!deed) return false;
    const text = without(deed, state.doc);
    const change = turnInto(state, text).setMeta(key, list);
    const selection = deed.selection.map(wayTo(deed.before, text).cursor).resolve(change.doc);
    dispatch?.(change.setSelection(selection).scrollIntoView());
    return true;
  };

export const undo = takeBack('done');
export const redo = takeBack('undone');

/** The ways to undo something that are no keys, such as shaking a phone. */
const WAYS: Record<string, Command> = { historyUndo: undo, historyRedo: redo };

/** Remembers what somebody does, so that they can take it back, and nothing that others have done. */
export const deeds = () =>
  new Plugin<Deeds>({
    key,
    state: {
      init: () => ({ done: [], undone: [] }),
      apply(change, { done, undone }, { doc: before, selection }, { doc: after, selection: { head: end } }) {
        if (!change.docChanged) return { done, undone };
        const { time } = change;
        const composition = change.getMeta('composition');
        const deed = { before, after, selection: selection.getBookmark(), end, time, composition };
        const taken: keyof Deeds | undefined = change.getMeta(key);
        if (taken === 'done') return { done: done.slice(0, -1), undone: [...undone, deed] };
        if (taken === 'undone') return { done: [...done, deed], undone: undone.slice(0, -1) };
        if (change.getMeta('addToHistory') === false) return { done, undone };
        const last = done.at(-1);
        const isSoon = last && (time - last.time < PAUSE || (composition && composition === last.composition));
        const goesOn = isSoon && last.after === before && last.end === selection.head;
        const whole = goesOn ? { ...last, after, end, time, composition } : deed;
        return { done: [...(goesOn ? done.slice(0, -1) : done), whole].slice(-MOST), undone: [] };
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
