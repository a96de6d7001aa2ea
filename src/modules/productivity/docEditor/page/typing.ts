import { toggleMark } from 'prosemirror-commands';
import { liftListItem, sinkListItem, splitListItem } from 'prosemirror-schema-list';
import { type Command, Plugin, Selection } from 'prosemirror-state';
import { addRowAfter, goToNextCell } from 'prosemirror-tables';

import { schema } from './schema';
import { redo, undo } from './undoing';

const { listItem, hardBreak } = schema.nodes;
const { bold, italic, underline, link } = schema.marks;

const breakLine: Command = (state, dispatch) => {
  dispatch?.(state.tr.replaceSelectionWith(hardBreak.create()).scrollIntoView());
  return true;
};

/** Adds a row when Tab is pressed in the last cell of a table, and goes there in the same step, as a redo does, too. */
const newRow: Command = (state, dispatch) =>
  addRowAfter(state, (change) =>
    goToNextCell(1)(state.apply(change), ({ selection }) =>
      dispatch?.(change.setSelection(selection.getBookmark().resolve(change.doc)).scrollIntoView()),
    ),
  );

/** Keeps Tab from leaving the text, where the first item of a list can't go further in. */
const stayInList: Command = (state) => liftListItem(listItem)(state);

const firstOf =
  (...commands: Command[]): Command =>
  (...given) =>
    commands.some((command) => command(...given));

/** The keys of the editor. They come before those of every text. */
export const KEYS: Record<string, Command> = {
  'Mod-z': undo,
  'Mod-y': redo,
  'Shift-Mod-z': redo,
  'Mod-b': toggleMark(bold),
  'Mod-i': toggleMark(italic),
  'Mod-u': toggleMark(underline),
  Enter: splitListItem(listItem),
  'Shift-Enter': breakLine,
  Tab: firstOf(goToNextCell(1), newRow, sinkListItem(listItem), stayInList),
  'Shift-Tab': firstOf(goToNextCell(-1), liftListItem(listItem)),
};

const OPENINGS: Record<string, string> = { ')': '(', ']': '[', '}': '{' };

/**
 * Whether a text ends with a sign that belongs to the sentence around an address: a full stop, or a bracket opened
 * before it.
 */
function isSentence(text: string) {
  const last = text.at(-1) ?? '';
  const opening = OPENINGS[last];
  return opening ? text.split(opening).length < text.split(last).length : /[.,;:!?…'"’”»>]/.test(last);
}

/** The address in the last word of a text, and how far from the end of the text it ends. */
export function addressIn(text: string): [address: string, behind: number] {
  const word = text.split(/\s/).at(-1) ?? '';
  const start = word.search(/https?:\/\/[\p{L}\d]|www\.[\p{L}\d]/iu);
  if (start < 0) return ['', 0];
  let end = word.length;
  while (isSentence(word.slice(start, end))) end--;
  return [word.slice(start, end), word.length - end];
}

/** Makes a link of a typed address when the next word or line begins. */
export const linkAddresses = new Plugin({
  appendTransaction: (changes, { doc: before }, { doc, tr, selection: { $from } }) => {
    // Only typing makes links: an undo does not bring one back, and neither does what others write meanwhile.
    const isTyped = changes.every((change) => change.getMeta('addToHistory') !== false);
    if (doc.content.size <= before.content.size || !isTyped || !$from.parent.isTextblock) return;
    const isNewLine = $from.parentOffset === 0;
    if (!isNewLine && !/^\s$/.test(doc.textBetween($from.pos - 1, $from.pos))) return;
    const { $to } = isNewLine ? Selection.near(doc.resolve($from.before()), -1) : { $to: doc.resolve($from.pos - 1) };
    const [address, behind] = addressIn($to.parent.textBetween(0, $to.parentOffset, '', ' '));
    if (!address) return;
    const href = address.replace(/^www/i, 'https://www');
    const end = $to.pos - behind;
    return tr.addMark(end - address.length, end, link.create({ href }));
  },
});
