import { setBlockType, toggleMark } from 'prosemirror-commands';
import type { MarkType, Node, NodeType } from 'prosemirror-model';
import { liftListItem } from 'prosemirror-schema-list';
import { AllSelection, type Command, EditorState, TextSelection } from 'prosemirror-state';

import { schema } from './schema';

const { heading, paragraph, bulletList, orderedList, listItem } = schema.nodes;
const { bold, italic, underline } = schema.marks;

/** A button of the toolbar. */
type Tool = { label: string; title: string; run: Command; isOn: (state: EditorState) => boolean };

function headingTool(level: number): Tool {
  const isOn = ({ selection: { $from } }: EditorState) =>
    $from.parent.type === heading && $from.parent.attrs.level === level;
  const run: Command = (state, dispatch) =>
    (isOn(state) ? setBlockType(paragraph) : setBlockType(heading, { level }))(state, dispatch);
  return { label: `H${level}`, title: `Heading ${level}`, run, isOn };
}

const markTool = (type: MarkType, title: string): Tool => ({
  label: title.charAt(0),
  title,
  run: toggleMark(type),
  isOn: ({ doc, storedMarks, selection: { empty, $from, from, to } }) =>
    empty ? Boolean(type.isInSet(storedMarks ?? $from.marks())) : doc.rangeHasMark(from, to, type),
});

const isList = ({ type }: Node) => type === bulletList || type === orderedList;

/** The selection within lines. Where everything is selected, it begins and ends outside all of them. */
function inLines(state: EditorState) {
  const { doc, selection } = state;
  if (!(selection instanceof AllSelection)) return state;
  return EditorState.create({ doc, selection: TextSelection.between(selection.$from, selection.$to) });
}

/** The innermost list around all that is selected. */
function listAround({ selection: { $from, to } }: EditorState) {
  const shared = $from.sharedDepth(to);
  const depths = Array.from({ length: shared }, (_, above) => shared - above);
  const depth = depths.find((one) => isList($from.node(one)));
  return depth ? { type: $from.node(depth).type, start: $from.before(depth) } : null;
}

/** Makes an item of each selected line. Lists among them become lists of the same kind, and all else stays. */
function makeList({ tr, selection: { $from, $to } }: EditorState, type: NodeType) {
  const range = $from.blockRange($to);
  if (!range) return tr;
  let place = range.end;
  for (let index = range.endIndex - 1; index >= range.startIndex; index--) {
    const block = range.parent.child(index);
    place -= block.nodeSize;
    const line = block.isTextblock && tr.doc.resolve(place + 1).blockRange();
    if (line) tr.wrap(line, [{ type }, { type: listItem }]);
    else if (isList(block)) tr.setNodeMarkup(place, type);
    const { nodeBefore, nodeAfter } = tr.doc.resolve(place + (tr.doc.nodeAt(place)?.nodeSize ?? 0));
    if (nodeBefore?.type === type && nodeAfter?.type === type && index < range.endIndex - 1)
      tr.join(place + nodeBefore.nodeSize);
  }
  return tr.scrollIntoView();
}

function listTool(type: NodeType, label: string, title: string): Tool {
  const run: Command = (given, dispatch) => {
    const state = inLines(given);
    const list = listAround(state);
    if (list?.type === type) return liftListItem(listItem)(state, dispatch);
    dispatch?.(list ? state.tr.setNodeMarkup(list.start, type) : makeList(state, type));
    return true;
  };
  return { label, title, run, isOn: (state) => listAround(inLines(state))?.type === type };
}

export const TOOLS = [
  headingTool(1),
  headingTool(2),
  markTool(bold, 'Bold'),
  markTool(italic, 'Italic'),
  markTool(underline, 'Underline'),
  listTool(bulletList, '•', 'Bullet list'),
  listTool(orderedList, '1.', 'Numbered list'),
];
