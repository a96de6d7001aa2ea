import { EditorState, Selection } from 'prosemirror-state';
import { expect, test } from 'vitest';

import { readDoc } from './richDoc';
import { addressIn, KEYS } from './typing';

test.each([
  ['see www.wickford.test', 'www.wickford.test'],
  ['see www.wickford.test.', 'www.wickford.test'],
  ['(see https://wickford.test/lamps?on=1)', 'https://wickford.test/lamps?on=1'],
  ['“https://wickford.test/lamps/”!', 'https://wickford.test/lamps/'],
  ['https://wickford.test/Lamp_(light)).', 'https://wickford.test/Lamp_(light)'],
  ['https://…', ''],
  ['no address', ''],
])('in “%s” the address is “%s”', (text, address) => expect(addressIn(text)[0]).toBe(address));

test('behind the last cell of a table a new row begins, and the cursor goes there', () => {
  const cell = (text: string) => ({
    type: 'tableCell',
    content: [{ type: 'paragraph', content: [{ type: 'text', text }] }],
  });
  const doc = readDoc({
    type: 'doc',
    content: [{ type: 'table', content: [{ type: 'tableRow', content: [cell('a'), cell('b')] }] }],
  });
  let state = EditorState.create({ doc, selection: Selection.atEnd(doc) });
  KEYS.Tab?.(state, (change) => {
    state = state.apply(change);
  });
  state = state.apply(state.tr.insertText('c'));
  expect(String(state.doc)).toBe(
    'doc(table(tableRow(tableCell(paragraph("a")), tableCell(paragraph("b"))), tableRow(tableCell(paragraph("c")), tableCell(paragraph))))',
  );
});
