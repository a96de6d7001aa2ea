import { setBlockType, toggleMark } from 'prosemirror-commands';
import type { MarkType, NodeType } from 'prosemirror-model';
import { liftListItem, wrapInList } from 'prosemirror-schema-list';
import type { Command, EditorState } from 'prosemirror-state';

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

/** The innermost list around the cursor. */
function listAround({ selection: { $from } }: EditorState) {
  const depths = Array.from({ length: $from.depth }, (_, above) => $from.depth - above);
  const depth = depths.find((one) => [bulletList, orderedList].includes($from.node(one).type));
  return depth ? { type: $from.node(depth).type, start: $from.before(depth) } : null;
}

function listTool(type: NodeType, label: string, title: string): Tool {
  const run: Command = (state, dispatch) => {
    const list = listAround(state);
    if (!list) return wrapInList(type)(state, dispatch);
    if (list.type === type) return liftListItem(listItem)(state, dispatch);
    dispatch?.(state.tr.setNodeMarkup(list.start, type));
    return true;
  };
  return { label, title, run, isOn: (state) => listAround(state)?.type === type };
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
