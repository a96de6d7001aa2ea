/*
 * Runs real composers from createComposer against a faked server: the apiClient calls are spied on
 * and answered by the tests, while the composer, draft and letter code runs unchanged. beforeEach
 * gives the usual good answers, and a test replaces one of them before it triggers the call
 * concerned. Timers are faked, so a pause in typing is made by advancing the clock, and 1200 ms is
 * the autosave pause of the draft. Results are read from the requests that reached the server
 * spies, from the alerts and from the composer's store.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import type { MailItem } from '@/shared/mail';
import { alert } from '@/ui/dialogs/dialogs';

import { createComposer } from './composer';

// Vitest lifts these mocks above the imports, so the composer already gets the fake alert when it
// is loaded.
vi.mock('@/ui/dialogs/dialogs', () => ({ alert: vi.fn() }));
vi.mock('@/platform/aloud/sayAloud');

/**
 * These spies are made once for the whole file and keep their answers from test to test, which is
 * why beforeEach sets each of them again.
 */
const server = {
  save: vi.spyOn(apiClient, 'saveMailDraft'),
  send: vi.spyOn(apiClient, 'sendMail'),
  purge: vi.spyOn(apiClient, 'purgeMail'),
  sign: vi.spyOn(apiClient, 'getMailSignature'),
};
const close = vi.fn();
const compose = () => createComposer({ mode: 'new' });
/**
 * Holds just enough of a message for the composer. There is no sentAt, so comparing the times of
 * two such items is comparing undefined with undefined, which is false.
 */
const item = (id: string) => ({ id, readReceipts: [] as unknown }) as MailItem;
/** An answer that comes when the test lets it. */
const late = <Answer>(answer: Answer) => {
  // The promise runs its callback at once, so this empty function has been replaced by the real
  // one before it is returned. What waits for the promise goes on in microtasks, hence the
  // advancing of timers after give().
  let give = () => {};
  const promise = new Promise<Answer>((resolve) => {
    give = () => resolve(answer);
  });
  return { promise, give };
};

beforeEach(() => {
  vi.useFakeTimers();
  // Clears the recorded calls but not the answers, so the counts below start at zero in each test.
  vi.clearAllMocks();
  vi.spyOn(apiClient, 'listMail').mockResolvedValue({ messages: [], total: 0 });
  // Throwing a draft away takes two steps, a move to the trash and then the purge, so a purge is
  // only reached if this one succeeds.
  vi.spyOn(apiClient, 'moveMail').mockResolvedValue(item('draft'));
  vi.spyOn(apiClient, 'getMail').mockResolvedValue({ ...item('draft'), to: [], attachments: [] });
  server.save.mockResolvedValue(item('draft'));
  server.send.mockResolvedValue(item('sent'));
  server.purge.mockResolvedValue();
  server.sign.mockResolvedValue({ html: '<div>Nora</div>', enabled: true });
});

test('a sent message leaves no draft behind, however slowly that was saved', async () => {
  const saved = late(item('draft'));
  server.save.mockReturnValue(saved.promise);
  const { type, send } = compose();
  type({ to: 'theo@wickford.test', text: 'Hi' });
  await vi.advanceTimersByTimeAsync(1200);
  void send(close);
  // While a letter is being sent, a change goes into the store but does not mark the draft for
  // saving. That is why one save is expected below, although the text has changed since.
  type({ text: 'Hi Theo' });
  // Sending waits at most 15 seconds for the running save. After one second it must still be
  // waiting.
  await vi.advanceTimersByTimeAsync(1000);
  expect(server.send).not.toHaveBeenCalled();

  saved.give();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(server.send).toHaveBeenCalledOnce();
  expect(close).toHaveBeenCalledOnce();
  expect(server.save).toHaveBeenCalledOnce();
  // The save was answered with the id "draft", which is not the letter's own id. The sent letter
  // therefore can't have taken this draft along, and discard has to purge it.
  expect(server.purge).toHaveBeenCalledExactlyOnceWith('draft');
});

test('cancelling closes at once and throws away what a late save still writes', async () => {
  const saved = late(item('draft'));
  server.save.mockReturnValue(saved.promise);
  const { type, cancel, leave } = compose();
  type({ text: 'Never mind' });
  await vi.advanceTimersByTimeAsync(1200);
  cancel(close);
  // The screen also calls leave when it goes. As cancelling has already marked the letter as done,
  // this must do nothing, or the draft would be thrown away twice.
  leave();
  expect(close).toHaveBeenCalledOnce();
  // Discarding waits for the running save without the time limit that sending has. The id to purge
  // is known only once that save has answered.
  await vi.advanceTimersByTimeAsync(60_000);
  saved.give();
  await vi.advanceTimersByTimeAsync(0);
  expect(server.purge).toHaveBeenCalledExactlyOnceWith('draft');
});

test('whoever leaves by another way finds all words and files in Drafts, whatever the recipients look like', async () => {
  const stored = late({ id: 'a', filename: 'lamp.png', size: 3, contentType: 'image/png' });
  vi.spyOn(apiClient, 'uploadMailAttachment').mockReturnValueOnce(stored.promise);
  const issues = [{ path: ['to', 1, 'email'], message: '“jun@wick” is not an email address' }];
  server.save.mockRejectedValueOnce(new RequestFailure(400, { issues }));
  const { type, attach, save, leave, store } = compose();
  type({ to: 'theo@wickford.test, jun@wick', text: 'Hi' });
  void attach([{ uri: 'file:x', name: 'lamp.png' }]);
  const saving = save();
  // save() waits for the uploads first. Awaiting it before the file has arrived would never end.
  stored.give();
  await saving;
  expect(store.getState().isUnsaved).toBe(false);
  leave();
  await vi.advanceTimersByTimeAsync(5000);
  // The second argument is the id of a draft to overwrite. It is undefined because the refused
  // first attempt has left no draft behind.
  expect(server.save).toHaveBeenLastCalledWith(
    expect.objectContaining({
      to: [{ email: 'theo@wickford.test' }],
      body: expect.stringContaining('Hi'),
      attachmentIds: ['a'],
    }),
    undefined,
  );
  expect(server.purge).not.toHaveBeenCalled();
});

test('a letter that holds nothing but a file is kept, too', async () => {
  vi.spyOn(apiClient, 'uploadMailAttachment').mockResolvedValueOnce({
    id: 'a',
    filename: 'lamp.png',
    size: 3,
    contentType: '',
  });
  const { attach, save } = compose();
  // An attachment without an error counts as something written, so the letter is not blank
  // although its texts are empty.
  await attach([{ uri: 'file:x', name: 'lamp.png' }]);
  await save();
  expect(server.save).toHaveBeenCalledWith(expect.objectContaining({ attachmentIds: ['a'] }), undefined);
});

test('words that no network has taken are known to be unsaved until it does', async () => {
  // A failure without a status is none of those that save answers with a second attempt, so it is
  // passed on and the note is cleared, which leaves isUnsaved true.
  server.save.mockRejectedValueOnce(new RequestFailure());
  const { type, save, store } = compose();
  type({ text: 'Hi' });
  await vi.advanceTimersByTimeAsync(1200);
  expect(store.getState().isUnsaved).toBe(true);
  await save();
  expect(store.getState().isUnsaved).toBe(false);
});

test('a first save whose answer got lost is gone on with, and leaves nothing behind', async () => {
  server.save.mockRejectedValueOnce(new RequestFailure());
  const { type, save, cancel } = compose();
  type({ text: 'Hi' });
  await vi.advanceTimersByTimeAsync(1200);
  // The composer makes the id itself and sends it along, so it can be read from the request
  // although no answer came.
  const { draftId } = server.save.mock.lastCall?.[0] ?? {};
  server.save.mockResolvedValue(item(draftId ?? ''));
  await save();
  // The lost save may have reached the server. The draft counts as kept from then on, and the next
  // save overwrites it under the same id instead of making a second one.
  expect(server.save).toHaveBeenLastCalledWith(expect.objectContaining({ draftId }), draftId);
  cancel(close);
  await vi.advanceTimersByTimeAsync(0);
  expect(server.purge).toHaveBeenCalledExactlyOnceWith(draftId);
});

test('a letter is kept from its first word on, and a mere signature never', async () => {
  const { loadSignature, touch, openRow, save, type } = compose();
  await loadSignature();
  // None of these three steps sets isWritten, so the autosave is not started. The explicit save
  // below finds a blank letter, because the signature is taken off before the comparison, and has
  // no draft to clear.
  touch();
  openRow('ccOpen');
  await save();
  await vi.advanceTimersByTimeAsync(5000);
  expect(server.save).not.toHaveBeenCalled();
  type({ subject: 'Lamps' });
  await vi.advanceTimersByTimeAsync(1200);
  expect(server.save).toHaveBeenCalledOnce();
});

test.each([
  ['a new letter', { mode: 'new' }],
  ['an answer', { mode: 'reply', to: 'theo@wickford.test', subject: 'Re: Lamps', body: '<div>Lamps?</div>' }],
] as const)('%s whose words were all deleted again leaves no draft, and can be gone on with', async (_, params) => {
  const { loadSignature, type, leave, store } = createComposer(params);
  await loadSignature();
  // With nothing typed yet, this is the signature alone. Typing it back later is what deleting
  // one's words looks like.
  const signed = store.getState().text;
  type({ text: `Hi${signed}` });
  await vi.advanceTimersByTimeAsync(1200);
  type({ text: signed });
  await vi.advanceTimersByTimeAsync(1200);
  // Blank means equal to the letter as it was opened, not empty: the answer still has its
  // recipient and subject here, and its draft goes all the same.
  expect(server.purge).toHaveBeenCalledExactlyOnceWith('draft');
  expect(store.getState()).toMatchObject({ draftNote: null, isUnsaved: false });

  type({ text: `Hello${signed}` });
  await vi.advanceTimersByTimeAsync(1200);
  // Clearing the draft has given the letter a new id and marked it as not kept, so this save makes
  // a new draft rather than overwriting the purged one.
  expect(server.save).toHaveBeenLastCalledWith(expect.anything(), undefined);
  type({ text: signed });
  // A blank letter is discarded on leaving, where one with words would only have its saving
  // stopped. This is the second purge.
  leave();
  await vi.advanceTimersByTimeAsync(0);
  expect(server.purge).toHaveBeenCalledTimes(2);
});

test.each([
  ['thrown away', 404],
  ['gone on with', 409],
])('the words are saved although their draft was %s elsewhere', async (_, status) => {
  const { type, cancel } = compose();
  type({ text: 'Hi' });
  await vi.advanceTimersByTimeAsync(1200);
  // On 409 the newest draft is fetched first, in case it is this device's own save whose answer
  // got lost. If it is not, the words go into a new draft, as they do after 404.
  server.save.mockRejectedValueOnce(new RequestFailure(status)).mockResolvedValueOnce(item('another'));
  type({ text: 'Hi Theo' });
  await vi.advanceTimersByTimeAsync(1200);
  expect(server.save.mock.lastCall?.[0].body).toContain('Hi Theo');
  cancel(close);
  await vi.advanceTimersByTimeAsync(0);
  // Only the draft made by this composer is thrown away. The old one now belongs to whoever went
  // on with it.
  expect(server.purge).toHaveBeenCalledExactlyOnceWith('another');
});

test('a message that was taken and not delivered is not passed off as sent', async () => {
  const deliveryError = 'The mail server of nowhere.invalid is busy.';
  server.send.mockResolvedValue({ ...item('sent'), deliveryStatus: 'failed', deliveryError });
  const { type, send } = compose();
  type({ to: 'nobody@nowhere.invalid' });
  // The server has accepted the message, so this does not count as a failed send: the screen
  // closes first, and the alert then replaces the spoken "Sent".
  await send(close);
  expect(close).toHaveBeenCalledOnce();
  expect(alert).toHaveBeenCalledWith('Delivery failed', `${deliveryError} The message waits in the Outbox.`);
});

test('a message that could not be sent is still there, and goes on being saved', async () => {
  const { type, send, store } = compose();
  // "Theo" holds no address, so the list of recipients is empty, and that is checked before stray
  // names are looked for.
  type({ to: 'Theo', subject: 'Lamps' });
  await send(close);
  expect(alert).toHaveBeenCalledWith('Send failed', 'Add at least one recipient.');
  expect(store.getState()).toMatchObject({ sending: false, subject: 'Lamps' });
  // Sending has stopped the autosave. The failure sets sending to false through change(), which
  // marks the draft again, so the saving resumes without another keystroke.
  await vi.advanceTimersByTimeAsync(1200);
  expect(server.save).toHaveBeenCalledOnce();
});

test.each([
  ['a name alone', { to: 'theo@wickford.test, Jun Park' }, '“Jun Park” is not an email address'],
  ['half an address', { to: 'theo@wickford.test; Jun <jun@wick>' }, '“Jun <jun@wick>” is not an email address'],
  ['a name in an open row', { cc: 'Jun', ccOpen: true }, '“Jun” is not an email address'],
  ['a long subject', { subject: 'x'.repeat(256) }, 'Use at most 255 characters for the subject.'],
])('a letter with %s does not go out without it', async (_, typed, why) => {
  const { type, send, store } = compose();
  // The base recipient is valid in spite of the comma within the quotes and the separator at the
  // end, so the fault can only come from the case. A case with its own "to" replaces it.
  type({ to: '"Park, Jun" <jun@wickford.test>; ', ...typed });
  await send(close);
  expect(alert).toHaveBeenCalledWith('Send failed', why);
  // The empty list shows that no request went out, and the rest that what was typed still stands
  // there as it was.
  expect([server.send.mock.calls, store.getState()]).toMatchObject([[], typed]);
});

test('a subject that is too long keeps no words from being saved, and counts as unsaved', async () => {
  const { type, save, store } = compose();
  type({ text: 'Hi', subject: 'x'.repeat(256) });
  // The draft is saved with the subject cut to 255 characters, and only then is the fault thrown.
  // The words are kept, yet the person still learns that the subject is not.
  await expect(save()).rejects.toThrow('Use at most 255 characters');
  expect(server.save.mock.lastCall?.[0]).toMatchObject({ body: expect.stringContaining('Hi') });
  expect(store.getState()).toMatchObject({ isUnsaved: true, draftNote: null });
});

test('whoever comes back to a letter goes on with it and its draft', async () => {
  const first = compose();
  first.type({ to: 'theo@wickford.test', text: 'Hi' });
  server.save.mockResolvedValueOnce({ ...item('draft'), sentAt: 'now' });
  await first.save();
  const left = first.unfinished();
  first.leave();
  const { goOnWith, unfinished, type, send } = compose();
  expect(unfinished()).toBeNull();
  // The letter and its place must survive being stored as JSON, as the new composer shares nothing
  // else with the first.
  if (left) goOnWith(JSON.parse(JSON.stringify(left)));
  // The letter was fully saved when it was left, so goOnWith only fills the store. An unsaved one
  // would have been marked for saving.
  await vi.advanceTimersByTimeAsync(5000);
  expect(server.save).toHaveBeenCalledOnce(); // Its letter may have been sent from another device.
  type({ text: 'Hi Theo' });
  await vi.advanceTimersByTimeAsync(1200);
  expect(server.save.mock.lastCall).toEqual([
    expect.objectContaining({ to: [{ email: 'theo@wickford.test' }] }),
    'draft',
  ]);
  await send(close);
  await vi.advanceTimersByTimeAsync(0);
  // The request carries the letter's own id, handed on with its place, and not the id "draft"
  // under which the server keeps it. As the two differ, that draft is purged separately.
  expect(server.send.mock.lastCall?.[0].draftId).toBe(left?.draft.letterId);
  expect([server.purge.mock.calls, unfinished()]).toEqual([[['draft']], null]);
});

test('a letter whose answer got lost is sent again as the same one, although its draft has gone with it', async () => {
  const { type, send } = compose();
  type({ to: 'theo@wickford.test', text: 'Hi' });
  await vi.advanceTimersByTimeAsync(1200);
  server.send.mockRejectedValueOnce(new RequestFailure());
  await send(close);
  // After an attempt to send, a 404 may mean that the letter was delivered and took its draft
  // along. The new draft is therefore requested under the old id, but the server answers with
  // "another".
  server.save.mockRejectedValueOnce(new RequestFailure(404)).mockResolvedValueOnce(item('another'));
  await vi.advanceTimersByTimeAsync(1200);
  await send(close);
  const [first, second] = server.send.mock.calls;
  // Both requests name the letter by the same letterId, whatever id its draft has by now. That is
  // how the server can know the second as a repetition.
  expect(second).toEqual(first);
  await vi.advanceTimersByTimeAsync(0);
  expect(server.purge).toHaveBeenCalledExactlyOnceWith('another');
});

test('a letter that was sent at once, and again after a lost answer, leaves no draft that was saved in between', async () => {
  const { type, send } = compose();
  type({ to: 'theo@wickford.test', text: 'Hi' });
  server.send.mockRejectedValueOnce(new RequestFailure());
  await send(close);
  // Answers with the id that was asked for, so the draft has the letter's own id and could pass
  // for one that went with it. The times decide: without a sentAt on either side the comparison is
  // false, and the draft is purged.
  server.save.mockImplementationOnce(async ({ draftId = '' }) => item(draftId));
  await vi.advanceTimersByTimeAsync(1200);
  await send(close);
  await vi.advanceTimersByTimeAsync(0);
  expect(server.purge).toHaveBeenCalledExactlyOnceWith(server.save.mock.lastCall?.[0].draftId);
});

test('the cursor no longer goes to the text once the person has begun elsewhere', async () => {
  server.sign.mockResolvedValue({ html: '<div>Nora</div>', enabled: true });
  const { loadSignature, touch, store } = compose();
  await loadSignature();
  expect(store.getState().startsAtTop).toBe(true);
  touch();
  expect(store.getState().startsAtTop).toBe(false);
});

test('a signature that comes late leaves the person where they are, and goes out once', async () => {
  const signature = late({ html: '<div>Nora</div>', enabled: true });
  server.sign.mockReturnValue(signature.promise);
  const { type, loadSignature, send, store } = compose();
  void loadSignature();
  type({ to: 'theo@wickford.test', text: 'Hi' });
  signature.give();
  await vi.advanceTimersByTimeAsync(0);
  // The signature is put below what is already there. startsAtTop stays false because something
  // was written before it came.
  expect(store.getState()).toMatchObject({ startsAtTop: false, text: 'Hi\n\n--\nNora' });

  type({ text: `${store.getState().text}\n` });
  await send(close);
  // The plain signature is taken off the end of the text, and its HTML form is put in only if
  // there was something to take off, so the two do not both go out.
  expect(server.send.mock.lastCall?.[0].body?.match(/Nora/g)).toHaveLength(1);
});

test('what is taken out of the signature stays out', async () => {
  server.sign.mockResolvedValue({ html: '<div>Nora</div><div>+44 20 7946</div>', enabled: true });
  const { type, loadSignature, send, store } = compose();
  await loadSignature();
  // The text no longer ends with the whole signature, so nothing is stripped and no HTML signature
  // is added. What is left goes out as ordinary text, including the line break before the removed
  // number.
  type({ to: 'theo@wickford.test', text: store.getState().text.replace('+44 20 7946', '') });
  await send(close);
  expect(server.send.mock.lastCall?.[0].body).toMatch(/--\nNora\n<\/div>$/);
});

test('a letter goes out signed, or not yet, when its signature could not be asked for', async () => {
  // The first failure meets loadSignature, which only notes it. The second meets send, which asks
  // again and gives up rather than sending unsigned. The third request gets the usual answer.
  server.sign.mockRejectedValueOnce(new RequestFailure()).mockRejectedValueOnce(new RequestFailure());
  const { type, loadSignature, send } = compose();
  await loadSignature();
  type({ to: 'theo@wickford.test' });
  await send(close);
  expect(alert).toHaveBeenCalledWith('Send failed', expect.stringContaining('Cannot reach the server'));
  await send(close);
  expect(server.send.mock.calls).toEqual([[expect.objectContaining({ body: expect.stringContaining('Nora') })]]);
});

test('files go out when they have arrived, without those that have failed', async () => {
  const file = { uri: 'file:x', name: 'lamp.png' };
  const stored = late({ id: 'a', filename: 'lamp.png', size: 3, contentType: 'image/png' });
  const upload = vi.spyOn(apiClient, 'uploadMailAttachment');
  // The first file waits for the test, and the uploads after it are refused.
  upload.mockReturnValueOnce(stored.promise).mockRejectedValue(new RequestFailure(413, { message: 'Too large.' }));
  const { type, attach, detach, send, store } = compose();
  const attaching = attach([file, file]);
  type({ to: 'theo@wickford.test' });
  // Files that are uploading or have failed are checked before sending is set, so these refusals
  // leave the letter as it was and send can be called again.
  await send(close);
  expect(alert).toHaveBeenLastCalledWith('Please wait', 'Attachments are still uploading.');

  stored.give();
  await attaching;
  await send(close);
  expect(alert).toHaveBeenLastCalledWith('Remove failed attachments before sending.');
  const [, failed] = store.getState().attachments;
  expect(failed).toMatchObject({ error: 'Too large.' });
  detach(failed?.id ?? '');
  await send(close);
  expect(server.send.mock.lastCall?.[0].attachmentIds).toEqual(['a']);
});

/**
 * The empty lines before the quotation must not be mistaken for written text when the draft is
 * read back.
 */
const quotation = '<div><br></div><div><br></div><div class="gmail_quote">Lamps?</div>';

// Each case writes a text from what the first composer shows, which is the signature or nothing
// more. The "&amp;" is typed literally and has to come back as those five characters, not as "&".
test.each([
  ['a signed letter', { mode: 'new' as const }, (text: string) => `a < b &amp;\n\n\nc${text}`],
  ['an answer', { mode: 'reply' as const, body: quotation }, (text: string) => `Yes${text}`],
  ['an answer that is still empty', { mode: 'reply' as const, body: quotation }, (text: string) => text],
  ['a letter without its signature', { mode: 'new' as const }, () => 'Hi'],
])('%s is the same when its draft is gone on with, and takes that along', async (_, params, write) => {
  const first = createComposer(params);
  await first.loadSignature();
  first.type({ to: '"Theo Park" <theo@wickford.test>', text: write(first.store.getState().text) });
  await first.save();
  // What was sent to be saved is made into the draft that the server would hand back, so writing
  // and reading are tested against each other.
  const [{ to = [], body = '', cc, bcc, subject } = {}] = server.save.mock.lastCall ?? [];
  const draft = { ...item('draft'), to, cc, bcc, subject, body, attachments: [], readReceiptRequested: false };
  // From here on only the calls of the reopened letters count.
  server.save.mockClear();

  const untouched = createComposer({ mode: 'new', draft });
  await untouched.loadSignature();
  untouched.leave();
  await vi.advanceTimersByTimeAsync(5000);
  // Loading the signature is not writing, so nothing is saved. A letter opened from Drafts is
  // never blank, so leaving does not throw it away either.
  expect([server.save.mock.calls, server.purge.mock.calls]).toEqual([[], []]);

  const cancelled = createComposer({ mode: 'new', draft });
  cancelled.type({ text: 'Nonsense' });
  await cancelled.save();
  cancelled.cancel(close);
  await vi.advanceTimersByTimeAsync(0);
  // Cancelling a letter from Drafts writes its earlier content back over "Nonsense" in the same
  // draft, instead of purging it.
  expect(server.save.mock.lastCall).toEqual([expect.objectContaining({ to, body }), 'draft']);

  const { loadSignature, send, store } = createComposer({ mode: 'new', draft });
  await loadSignature();
  // The mode is not stored in the draft. It is taken from whether the body holds a quotation.
  expect(store.getState()).toMatchObject({ mode: params.mode, text: first.store.getState().text });
  await send(close);
  expect(server.send).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ to, body, draftId: 'draft' }));
  expect(server.purge).not.toHaveBeenCalled();
});
