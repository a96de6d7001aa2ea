import { EditorState, TextSelection } from 'prosemirror-state';
import { expect, test } from 'vitest';

import { richDocFromPlainText } from '@/shared/docText';

import { turnInto } from './renewing';
import { readDoc, writeDoc } from './richDoc';

const read = (text: string) => readDoc(richDocFromPlainText(text));

test.each([
  ['above', 'Lamps for|', 'New\nLamps for|'],
  ['on both sides', 'Lamps for|\nx', 'New Lamps for|\nGlass\ny'],
  ['at the end', 'La|mps', 'La|mps\nGlass'],
  ['right behind it', 'Lamps|', 'Lamps| x'],
  ['in the middle of a word', 'a\nLa|mps\nb', 'aa\nLa|mps\nbb'],
  ['around an empty line', 'a\n|\nb', 'a a\n|\nb b'],
])('the cursor stays at its word while others write %s', (_, before, after) => {
  const state = EditorState.create({ doc: read(before.replace('|', '')) });
  // Each line has a beginning and an end, and so does the text in it.
  const placeIn = (text: string) => text.indexOf('|') + text.slice(0, text.indexOf('|')).split('\n').length;
  const selection = TextSelection.create(state.doc, placeIn(before));
  const next = state.apply(state.tr.setSelection(selection));
  const turned = next.apply(turnInto(next, read(after.replace('|', ''))));
  expect(writeDoc(turned.doc)).toEqual(richDocFromPlainText(after.replace('|', '')));
  expect(turned.selection.head).toBe(placeIn(after));
});
