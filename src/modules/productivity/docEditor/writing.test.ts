/*
 * Plays the editor's page against `createWriting`: `say` sends what a page would report, and
 * `posted` gathers what the page is told. The order of the messages matters throughout, as nothing
 * counts as typed before "ready" and "baseline" have passed. Tests of waiting use fake timers,
 * switched on before the first "typing" message starts a timer and switched back at the end.
 */
import { expect, test, vi } from 'vitest';

import type { Document } from '@/shared/docs';
import { emptyDoc, richDocFromPlainText } from '@/shared/docText';

import { createWriting } from './writing';

/** A stand-in for an editor's page, as far as the app hears of it. */
function open(content?: unknown) {
  const save = vi.fn();
  const goOn = vi.fn();
  const file = { content, wordCount: 2, updatedAt: '2027-01-01' } as Document;
  const writing = createWriting(file, save, goOn);
  const posted: object[] = [];
  writing.connect((message) => posted.push(message));
  writing.setEditable(true);
  // Drops the message that `setEditable` has just posted, so that each test sees only what its own
  // steps cause.
  posted.length = 0;
  // JSON leaves out a key whose value is undefined, so a call without a text sends a message that
  // has no `content` at all.
  const say = (type: string, text?: string) =>
    writing.hear(
      JSON.stringify({ type, content: text === undefined ? undefined : richDocFromPlainText(text), wordCount: 1 }),
    );
  return { writing, save, goOn, posted, say };
}

test('the page is given the text, and only what differs from its own way to write it is saved', () => {
  // A plain string has no type "doc", so the page is given an empty document instead.
  const { writing, save, posted, say } = open('no document');
  // There is no baseline yet to compare with, so this update is dropped.
  say('update', 'typed too early');
  say('ready');
  expect(posted).toEqual([
    { type: 'setContent', content: emptyDoc() },
    { type: 'setEditable', editable: true },
  ]);
  say('baseline', 'a');
  say('update', 'a');
  expect(save).not.toHaveBeenCalled();
  // Each saved text becomes the new measure. After "ab" the return to "a" is a change again and is
  // saved, although it equals the baseline.
  say('update', 'ab');
  say('update', 'a');
  expect(save.mock.calls).toEqual([[richDocFromPlainText('ab')], [richDocFromPlainText('a')]]);
  expect(writing.store.getState()).toMatchObject({ wordCount: 1, isTyping: false });
});

test('a page that the phone has ended goes on with what was last heard of it', () => {
  const { posted, say } = open();
  for (const [type, text] of [['ready'], ['baseline', 'a'], ['update', 'ab'], ['typing'], ['ready']] as const)
    say(type, text);
  // The last message is `setEditable`, so the text is the one before it. "typing" carries no text,
  // which leaves "ab" as the last that was heard.
  expect(posted.at(-2)).toEqual({ type: 'setContent', content: richDocFromPlainText('ab') });
});

test('the last letters are asked for, and nobody takes them for saved when the page does not answer', async () => {
  vi.useFakeTimers();
  const { writing, save, posted, say } = open();
  for (const [type, text] of [['ready'], ['baseline', 'a'], ['typing']] as const) say(type, text);
  const collected = writing.collect();
  expect(posted.at(-1)).toEqual({ type: 'getContent' });
  // This update ends the typing in the store, and that is what `collect` waits for.
  say('update', 'abc');
  await collected;
  expect(save).toHaveBeenCalledWith(richDocFromPlainText('abc'));

  say('typing');
  const lost = writing.collect();
  // The clock moves within the same turn, so the expectation below is attached before the
  // rejection could go unhandled.
  vi.advanceTimersByTime(4000);
  await expect(lost).rejects.toThrow('The editor does not answer.');
  vi.useRealTimers();
});

test('somebody who never pauses is asked for their words every few seconds', () => {
  vi.useFakeTimers();
  const { posted, say } = open();
  for (const [type, text] of [['ready'], ['baseline', 'a'], ['typing']] as const) say(type, text);
  posted.length = 0;
  vi.advanceTimersByTime(3000);
  expect(posted).toEqual([{ type: 'getContent' }]);
  // The answer stops the timer, and only another "typing" starts it again: a minute later there is
  // still just one question.
  say('update', 'abc');
  vi.advanceTimersByTime(60_000);
  expect(posted).toHaveLength(1);
  vi.useRealTimers();
});

test('a text with nothing unsaved goes on with what was written elsewhere', () => {
  const { writing, goOn, posted, say } = open(richDocFromPlainText('a'));
  const renew = (updatedAt: string, words: string, isSaved = true) => {
    // Empties the shared array in place, so that what is returned holds only the messages of this
    // renewal.
    posted.length = 0;
    writing.renew({ updatedAt, content: richDocFromPlainText(words) } as Document, isSaved);
    return posted;
  };
  for (const [type, text] of [['ready'], ['baseline', 'a'], ['update', 'ab']] as const) say(type, text);
  // The newer state is remembered but not shown, since "ab" is not saved yet.
  expect(renew('2027-01-03', 'ab, theirs', false)).toEqual([]);
  const [known, content] = ['ab', 'ab, theirs'].map(richDocFromPlainText);
  const renewal = { type: 'renewContent', known: JSON.stringify(known), content, updatedAt: '2027-01-03' };
  // The state of January 2 is older than the remembered one of January 3, so it only brings the
  // news that all is saved. What the page gets is the text of January 3.
  expect(renew('2027-01-02', 'overtaken')).toEqual([renewal]);
  writing.hear(JSON.stringify({ ...renewal, type: 'renewed' }));
  // `opening` stays 0: the same page took the text over, and no new one was opened.
  expect(writing.store.getState()).toMatchObject({ content, opening: 0 });
  expect(goOn.mock.calls).toEqual([
    [richDocFromPlainText('a'), '2027-01-01'],
    [content, '2027-01-03'],
  ]);
  // The page already holds these very words, so only the date moves on and nothing is posted.
  expect(renew('2027-01-04', 'ab, theirs')).toEqual([]);
});

test('nobody writes into the page of a text that did not open', () => {
  // Only the outer type is checked, so this broken content reaches the page. "ready" allows
  // writing, and the "error" without a baseline takes that back.
  const { posted, say } = open({ type: 'doc', content: [null] });
  for (const type of ['ready', 'error']) say(type);
  expect(posted.at(-1)).toEqual({ type: 'setEditable', editable: false });
});

test('what cannot be read, and what a reader’s page says, changes nothing', () => {
  const { writing, save, say } = open();
  // An update without content is dropped. "toString" is a name that every object inherits, and
  // only the handlers' own names are looked up.
  for (const [type, text] of [['ready'], ['baseline', 'a'], ['update'], ['toString', 'x']] as const) say(type, text);
  writing.hear('{');
  writing.setEditable(false);
  say('update', 'b');
  expect(save).not.toHaveBeenCalled();
});
