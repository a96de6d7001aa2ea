/*
 * Checks that a letter survives lost answers: nothing typed disappears, and nothing is saved or
 * sent twice. Composers write to a test server through the shared apiClient, and loseOneAnswer is
 * called just before the request whose answer is to be lost. The tests then read the drafts back
 * from the server, since a composer can't know what became of such a request.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { createComposer, type Unfinished } from '@/modules/mail/compose/composer';
import { readDraft } from '@/modules/mail/compose/stored';

import { loseOneAnswer, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

vi.mock('@/ui/dialogs/dialogs', () => ({ alert: vi.fn() }));
vi.mock('@/platform/aloud/sayAloud');

const server = await testServer();
beforeEach(async () => void Object.assign(apiClient, await signIn(server)));

const ofTheTest = async () => {
  // The search keeps to letters about gloves. A listed message comes without its body, so each one
  // is fetched by itself.
  const { messages } = await apiClient.listMail('drafts', 'Gloves');
  return Promise.all(messages.map(({ id }) => apiClient.getMail(id)));
};
const texts = async () => (await ofTheTest()).map(({ body }) => readDraft(body).text).sort();
/** Opens the one draft there is, as another device or on another day. */
async function openDraft() {
  const [draft] = await ofTheTest();
  return createComposer({ mode: 'new', draft });
}
/** The phone ends the app, and its writer comes back. */
function comeBack({ unfinished }: ReturnType<typeof createComposer>) {
  // Going through JSON leaves only what can be stored as text, as when the app has really been
  // closed.
  const letter: Unfinished = JSON.parse(JSON.stringify(unfinished()));
  const composer = createComposer({ mode: 'new' });
  composer.goOnWith(letter);
  return composer;
}

test.each([
  ['goes on', (composer: ReturnType<typeof createComposer>) => composer],
  ['is brought back', comeBack],
])('a letter whose last save got no answer %s, and replaces only what this device has written', async (_, goOn) => {
  const first = createComposer({ mode: 'new' });
  first.type({ subject: 'Gloves', text: 'One' });
  loseOneAnswer();
  await first.save().catch(() => {});
  first.type({ text: 'One two' });
  loseOneAnswer();
  await first.save().catch(() => {});
  // Two saves in a row went unanswered, yet the third must replace what they left: one draft with
  // "One two three", not three drafts.
  const phone = goOn(first);
  phone.type({ text: 'One two three' });
  await phone.save();
  expect(await texts()).toEqual(['One two three']);

  phone.type({ text: 'From the train' });
  loseOneAnswer();
  await phone.save().catch(() => {});
  // The laptop goes on with the draft that the phone saved without hearing so. The phone's next
  // save must not replace that work, so two drafts are expected in the end.
  const laptop = await openDraft();
  laptop.type({ text: 'An hour of work' });
  await laptop.save();
  const later = goOn(phone);
  later.type({ text: 'From the train, too' });
  await later.save();
  expect(await texts()).toEqual(['An hour of work', 'From the train, too']);
});

test('a letter that was sent without an answer, and again from Drafts, arrives once and leaves no draft', async () => {
  const theo = await signIn(server, 'theo@wickford.test');
  const close = vi.fn();
  const first = createComposer({ mode: 'new' });
  await first.loadSignature();
  first.type({ to: 'theo@wickford.test', subject: 'Gloves', text: 'Leather?' });
  await first.save();
  loseOneAnswer();
  await first.send(close);
  // Without an answer the letter may or may not have gone, so the composer stays open.
  expect(close).not.toHaveBeenCalled();
  await first.save();
  first.leave();

  await (await openDraft()).send(close);
  expect(close).toHaveBeenCalledOnce();
  expect((await theo.listMail('inbox', 'Gloves')).total).toBe(1);
  // The draft need not be gone at the moment the sending is answered, so this asks again until it
  // is.
  await expect.poll(texts).toEqual([]);
});
