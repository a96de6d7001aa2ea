import { toggleMark } from 'prosemirror-commands';
import { redo, undo } from 'prosemirror-history';
import { liftListItem, sinkListItem, splitListItem } from 'prosemirror-schema-list';
import { type Command, Plugin, Selection } from 'prosemirror-state';
import { goToNextCell } from 'prosemirror-tables';

import { schema } from './schema';

const { listItem, hardBreak } = schema.nodes;
const { bold, italic, underline, link } = schema.marks;

const breakLine: Command = (state, dispatch) => {
  dispatch?.(state.tr.replaceSelectionWith(hardBreak.create()).scrollIntoView());
  return true;
};

const firstOf =
  (...commands: Command[]): Command =>
  (...given) =>
    commands.some((command) => command(...given));

/** What keys do here, before they do what they do in every text. */
export const KEYS: Record<string, Command> = {
  'Mod-z': undo,
  'Mod-y': redo,
  'Shift-Mod-z': redo,
  'Mod-b': toggleMark(bold),
  'Mod-i': toggleMark(italic),
  'Mod-u': toggleMark(underline),
  Enter: splitListItem(listItem),
  'Shift-Enter': breakLine,
  Tab: firstOf(goToNextCell(1), sinkListItem(listItem)),
  'Shift-Tab': firstOf(goToNextCell(-1), liftListItem(listItem)),
};

/** The address at the end of a text, if there is one. */
function addressIn(text: string) {
  const word = text.split(/\s/).at(-1) ?? '';
  const start = word.search(/https?:\/\/\S|www\.\S/i);
  return start < 0 ? '' : word.slice(start);
}

/** A typed address becomes a link when the next word or line begins. */
export const linkAddresses = new Plugin({
  appendTransaction: (changes, { doc: before }, { doc, tr, selection: { $from } }) => {
    const isTaken = changes.some((change) => change.getMeta('history$')); // An undo does not bring the link back.
    if (doc.content.size <= before.content.size || isTaken) return;
    const isNewLine = $from.parentOffset === 0;
    if (!isNewLine && !/^\s$/.test(doc.textBetween($from.pos - 1, $from.pos))) return;
    const { $to } = isNewLine ? Selection.near(doc.resolve($from.before()), -1) : { $to: doc.resolve($from.pos - 1) };
    const address = addressIn($to.parent.textBetween(0, $to.parentOffset, '', ' '));
    if (!address) return;
    const href = address.replace(/^www/i, 'https://www');
    return tr.addMark($to.pos - address.length, $to.pos, link.create({ href }));
  },
});
