import { AllSelection, EditorState } from 'prosemirror-state';
import { expect, test } from 'vitest';

import { readDoc } from './richDoc';
import { TOOLS } from './tools';
import { linkAddresses } from './typing';

const line = (type: string, text: string) => ({ type, content: [{ type: 'text', text }] });
const bullets = (...items: string[]) => ({
  type: 'bulletList',
  content: items.map((text) => ({ type: 'listItem', content: [line('paragraph', text)] })),
});
const [a, b] = [line('paragraph', 'a'), line('paragraph', 'b')];

test.each([
  [[a, b], ['Bullet list'], 'bulletList(listItem(paragraph("a")), listItem(paragraph("b")))'],
  [[a, b], ['Bullet list', 'Numbered list'], 'orderedList(listItem(paragraph("a")), listItem(paragraph("b")))'],
  [[a, b], ['Bullet list', 'Bullet list'], 'paragraph("a"), paragraph("b")'],
  [
    [line('heading', 'x'), bullets('y'), { type: 'horizontalRule' }, a],
    ['Numbered list'],
    'orderedList(listItem(heading("x")), listItem(paragraph("y"))), horizontalRule, orderedList(listItem(paragraph("a")))',
  ],
])('with all of %j selected, %j makes %s', (content, titles, text) => {
  const doc = readDoc({ type: 'doc', content });
  let state = EditorState.create({ doc, selection: new AllSelection(doc), plugins: [linkAddresses] });
  for (const title of titles)
    TOOLS.find((tool) => tool.title === title)?.run(state, (change) => {
      state = state.apply(change);
    });
  expect(String(state.doc)).toBe(`doc(${text})`);
});
