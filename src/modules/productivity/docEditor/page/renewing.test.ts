import { EditorState, TextSelection } from 'prosemirror-state';
import { expect, test } from 'vitest';

import type { RichNode } from '@/shared/docs';
import { richDocFromPlainText } from '@/shared/docText';

import { turnInto } from './renewing';
import { readDoc, writeDoc } from './richDoc';
import { deeds, undo } from './undoing';

const read = (text: string) => readDoc(richDocFromPlainText(text));
// Each line has a beginning and an end, and so does the text in it.
const placeIn = (text: string) => text.indexOf('|') + text.slice(0, text.indexOf('|')).split('\n').length;

test.each([
  ['above', 'Lamps for|', 'New\nLamps for|'],
  ['on both sides', 'Lamps for|\nx', 'New Lamps for|\nGlass\ny'],
  ['at the end', 'La|mps', 'La|mps\nGlass'],
  ['right behind it', 'Lamps|', 'Lamps| x'],
  ['in the middle of a word', 'a\nLa|mps\nb', 'aa\nLa|mps\nbb'],
  ['around an empty line', 'a\n|\nb', 'a a\n|\nb b'],
  ['a line above the one where it begins', 'a\n|b', 'a\nx\n|b'],
])('the cursor stays at its word while others write %s', (_, before, after) => {
  const state = EditorState.create({ doc: read(before.replace('|', '')) });
  const selection = TextSelection.create(state.doc, placeIn(before));
  const next = state.apply(state.tr.setSelection(selection));
  const turned = next.apply(turnInto(next, read(after.replace('|', ''))));
  expect(writeDoc(turned.doc)).toEqual(richDocFromPlainText(after.replace('|', '')));
  expect(turned.selection.head).toBe(placeIn(after));
});

const lamps = (...rows: string[]): RichNode => ({
  type: 'table',
  content: rows.map((row) => ({
    type: 'tableRow',
    content: row.split(' ').map((text) => ({
      type: 'tableCell',
      content: [{ type: 'paragraph', content: [{ type: 'text', text }] }],
    })),
  })),
});
const [start, end] = richDocFromPlainText('Start\nEnd').content ?? [];
const around = (...blocks: RichNode[]) => ({ type: 'doc', content: [start, ...blocks, end] });

test.each([
  ['two cells of a row', ['Harbour 125 4', 'Meadow 95 4']],
  ['cells of two rows', ['Harbour 125 3', 'Meadow 99 4']],
  ['a row between', ['Harbour 120 3', 'Pier 70 1', 'Meadow 95 4']],
  ['a cell, where a row has gone', ['Meadow 99 4']],
  ['a column', ['Harbour 120 3 x', 'Meadow 95 4 y']],
])('a table stays one while others change %s', (_, rows) => {
  const state = EditorState.create({ doc: readDoc(around(lamps('Harbour 120 3', 'Meadow 95 4'))) });
  const next = around(lamps(...rows));
  const { doc } = state.apply(turnInto(state, readDoc(next)));
  expect(writeDoc(doc)).toEqual(next);
  expect(doc.lastChild).toBe(state.doc.lastChild); // Otherwise the page would draw the block anew.
});

test('what somebody has typed can be undone after others have written around it', () => {
  let state = EditorState.create({ doc: read('Bring milk\nBread'), plugins: [deeds()] });
  state = state.apply(state.tr.insertText(' now', placeIn('Bring milk|')));
  const theirs = read('Monday\nPlease bring milk now, white\nBread for ten');
  state = state.apply(turnInto(state, theirs));
  undo(state, (change) => {
    state = state.apply(change);
  });
  expect(writeDoc(state.doc)).toEqual(richDocFromPlainText('Monday\nPlease bring milk, white\nBread for ten'));
});
