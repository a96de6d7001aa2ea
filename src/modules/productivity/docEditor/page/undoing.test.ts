import { type Command, EditorState, TextSelection } from 'prosemirror-state';
import { tableEditing } from 'prosemirror-tables';
import { expect, test } from 'vitest';

import { richDocFromPlainText } from '@/shared/docText';

import { turnInto } from './renewing';
import { readDoc } from './richDoc';
import { deeds, redo, undo } from './undoing';

function open(text: string) {
  let state = EditorState.create({ doc: readDoc(richDocFromPlainText(text)), plugins: [deeds()] });
  return {
    type: (words: string, time: number, place = state.selection.head) => {
      state = state.apply(state.tr.setSelection(TextSelection.create(state.doc, place)));
      state = state.apply(state.tr.insertText(words).setTime(time));
    },
    renew: (next: string) => {
      state = state.apply(turnInto(state, readDoc(richDocFromPlainText(next))));
    },
    run: (act: Command) => {
      act(state, (change) => {
        state = state.apply(change);
      });
      const { head } = state.selection;
      return `${state.doc.textBetween(0, head, '\n')}|${state.doc.textBetween(head, state.doc.content.size, '\n')}`;
    },
  };
}

test('what was typed in one go is taken back at once, and what came later or elsewhere by itself', () => {
  const { type, run } = open('Bread');
  type(' and', 1000, 6);
  type(' milk', 1400);
  type(' and', 2000);
  type(' eggs', 2400);
  type('Fresh ', 2500, 1);
  expect([undo, undo, redo, redo, undo, undo, undo, undo].map(run)).toEqual([
    '|Bread and milk and eggs',
    'Bread and milk|',
    'Bread and milk and eggs|',
    'Fresh |Bread and milk and eggs',
    '|Bread and milk and eggs',
    'Bread and milk|',
    'Bread|',
    'Bread|',
  ]);
});

test('others keep what they have written in the meantime, wherever it stands', () => {
  const { type, renew, run } = open('Bread');
  type(' and milk', 1000, 6);
  renew('Monday\nBread and cold milk\nTea');
  type(' now', 2000);
  renew('Monday\nBread and cold milk now\nTea and jam');
  expect([undo, undo, redo, redo].map(run)).toEqual([
    'Monday\nBread and cold milk|\nTea and jam',
    'Monday\nBread| cold \nTea and jam',
    'Monday\nBread and cold milk|\nTea and jam',
    'Monday\nBread and cold milk now|\nTea and jam',
  ]);
});

test('what the editor adds to a change by itself, such as the missing cells of a table, is a part of it', () => {
  const cell = { type: 'tableCell', content: [{ type: 'paragraph' }] };
  const rows = [[cell, cell], [cell]].map((content) => ({ type: 'tableRow', content }));
  const doc = readDoc({ type: 'doc', content: [{ type: 'table', content: rows }] });
  let state = EditorState.create({ doc, plugins: [deeds(), tableEditing()] });
  const run = (act: Command) =>
    act(state, (change) => {
      state = state.apply(change);
    });
  const type = (words: string, time: number) => {
    state = state.apply(state.tr.insertText(words, 4).setTime(time));
    return state.doc;
  };
  const [first, second] = [type('Lamp', 1000), type('Old ', 2000)];
  run(undo);
  expect(state.doc).toEqual(first);
  run(undo);
  expect(state.doc.textContent).toBe('');
  run(redo);
  run(redo);
  expect(state.doc).toEqual(second);
  expect(undo(state) && !redo(state)).toBe(true);
});
