/*
 * Checks that the mail store's inbox ends up equal to the server's list while it asks for as
 * little as it can. Letters are delivered straight into the server's org, the store loads through
 * the shared apiClient, and the result is compared with a fresh answer of listMail. The first test
 * follows a long inbox from its first 40 messages to mere changes; the second lets another device
 * and a failed request get between two loads.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { useMailStore } from '@/modules/mail/mail.store';
import { changePerson } from '@/session/person';
import { MINUTE } from '@/shared/basics/durations';

import { at } from '../core/clock';
import { OWNER } from '../demo';
import { signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { deliverMail } from './mail';

const server = await testServer();
// The store calls the shared apiClient, so the methods of the new session are copied onto that
// very object.
beforeEach(async () => {
  changePerson();
  Object.assign(apiClient, await signIn(server));
});

const mail = () => useMailStore.getState();
const receive = (subject: string, sentAt = new Date()) =>
  at(sentAt, () =>
    deliverMail(server.org, { email: 'press@lumen.test' }, { to: [{ email: OWNER }], subject, body: '' }),
  );

test('the newest messages of a long inbox come first, and later only what has changed', async () => {
  server.store.transaction(() => {
    // Letter 0 is the newest and each further one is a minute older, so the order by time is
    // known.
    for (let number = 0; number < 300; number++) receive(`Letter ${number}`, new Date(Date.now() - number * MINUTE));
  });
  const { messages: all, total } = await apiClient.listMail('inbox');
  const unread = all.filter(({ read }) => !read).length;

  const asked = vi.spyOn(apiClient, 'listMail');
  await mail().load();
  expect(mail()).toMatchObject({ messages: all.slice(0, 40), total });
  // The first 40 are on the screen already, so only the unread ones behind them are still to come.
  expect(mail().unreadToCome).toBe(unread - 40);
  await mail().setRead(all[0]?.id ?? '', true);
  await expect.poll(() => mail().messages).toHaveLength(total);
  expect(mail().messages).toEqual((await apiClient.listMail('inbox')).messages);
  expect(mail().unreadToCome).toBe(0);
  expect(asked.mock.calls.filter(([, , part]) => !part)).toHaveLength(2); // The store's, and this test's.

  const [first, second, third, fourth] = all.slice(100).map(({ id }) => id) as [string, string, string, string];
  // Three changes follow, but the answer below holds only two messages: the new letter and the
  // starred one. The archived one is no longer in the inbox, so the server gives just its id,
  // under "elsewhere".
  receive('From today');
  await apiClient.setMailFlags(first, { starred: true });
  await apiClient.moveMail(second, 'archive');
  asked.mockClear();
  await mail().load();
  expect(asked).toHaveBeenCalledOnce();
  await expect(asked.mock.results[0]?.value).resolves.toMatchObject({ messages: { length: 2 } });
  expect(mail().messages).toEqual((await apiClient.listMail('inbox')).messages);

  // A purged copy has no record left that could turn up among the changes. Only the total of the
  // folder still shows that it is gone.
  await apiClient.moveMail(third, 'trash');
  await apiClient.purgeMail(third);
  await apiClient.moveMail(second, 'inbox');
  await apiClient.moveMail(fourth, 'trash');
  await mail().load();
  expect(mail().messages).toEqual((await apiClient.listMail('inbox')).messages);
});

test('a list that is renewed says of each message what the server does, in its order', async () => {
  const now = new Date();
  // These letters share one moment, so their time can't order them, and the store has to end up
  // with the server's order.
  for (const subject of ['First', 'Second', 'Third']) receive(subject, now);
  await mail().load();
  const [third, second, first] = mail().messages.map(({ id }) => id) as [string, string, string];
  await mail().loadDetail(first);

  vi.spyOn(apiClient, 'setMailFlags').mockRejectedValueOnce(null);
  await mail().setRead(second, true); // The server never hears of it.
  const phone = await signIn(server);
  await phone.setMailFlags(first, { starred: true });
  await phone.setMailFlags(third, { read: true });
  for (const subject of ['Fourth', 'Fifth']) receive(subject, now);
  await mail().load();
  expect(mail().messages).toEqual((await apiClient.listMail('inbox')).messages);
  // The letter was opened before the phone starred it, so renewing the list has to renew its
  // loaded details too.
  expect(mail().details[first]).toMatchObject({ starred: true });

  // Now the message whose flag never reached the server is itself among the changes.
  await phone.setMailFlags(second, { starred: true });
  for (const subject of ['Sixth', 'Seventh']) receive(subject, now);
  await mail().load();
  expect(mail().messages).toEqual((await apiClient.listMail('inbox')).messages);
});
