import { afterAll, afterEach, expect, test, vi } from 'vitest';

import { loseOneAnswer, refusal, signIn } from '../testing/client';
import { startServer } from '../testing/server';

const server = await startServer();
afterAll(server.stop);
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
afterEach(() => vi.unstubAllGlobals());

test('an event whose answer got lost is made once, and people are invited once', async () => {
  const event = {
    title: 'Lamp names',
    startAt: '2030-05-14T09:00:00Z',
    endAt: '2030-05-14T10:00:00Z',
    attendees: [{ email: 'theo@wickford.test' }],
  };
  loseOneAnswer();
  expect(await refusal(nora.createCalendarEvent(event))).toContain('Cannot reach the server');
  const { id } = await nora.createCalendarEvent(event);
  const invitations = async () => (await theo.listMail('inbox', 'Lamp names')).total;
  expect([await nora.getCalendarEvent(id), await invitations()]).toMatchObject([{ title: 'Lamp names' }, 1]);

  // Whoever wants a second one gets it.
  expect((await nora.createCalendarEvent(event)).id).not.toBe(id);
  expect(await invitations()).toBe(2);
});

test('what was deleted, though the answer got lost, can be deleted again without a complaint', async () => {
  const { id } = await nora.crmCreateDeal({ title: 'Lobby', accountName: 'Tern' });
  loseOneAnswer();
  expect(await refusal(nora.crmDeleteDeal(id))).toContain('Cannot reach the server');
  await nora.crmDeleteDeal(id);
  expect(await refusal(nora.crmDeleteDeal(id))).toBe('This deal no longer exists.');
});

test('a step whose answer got lost is taken anew when something has changed since', async () => {
  const { id } = await nora.createForm({ name: 'Lamp fair' });
  loseOneAnswer();
  expect(await refusal(nora.publishForm(id))).toContain('Cannot reach the server');
  expect((await nora.publishForm(id)).version).toBe(1);

  loseOneAnswer();
  expect(await refusal(nora.publishForm(id))).toContain('Cannot reach the server');
  await nora.closeForm(id);
  expect(await nora.publishForm(id)).toMatchObject({ status: 'live', version: 3 });
});

test('a key counts for its own request alone, and neither for reading nor for files', async () => {
  const ask = (method: 'GET' | 'POST', path: string, payload?: object | FormData) =>
    fetch(`${server.origin}/api/v1${path}`, {
      method,
      headers: {
        authorization: `Bearer ${nora.accessToken}`,
        'idempotency-key': 'one',
        ...(payload instanceof FormData ? {} : { 'content-type': 'application/json' }),
      },
      body: payload instanceof FormData ? payload : payload && JSON.stringify(payload),
    });
  const answers = [
    await ask('POST', '/relay/keys', { label: 'Shop', scopes: ['send'] }),
    await ask('POST', '/drive/folders', { name: 'Fair' }),
    await ask('POST', '/drive/folders', { name: 'Booth' }),
  ].map((answer) => answer.json());
  expect(await Promise.all(answers)).toMatchObject([{ label: 'Shop' }, { name: 'Fair' }, { name: 'Booth' }]);

  const upload = async () => {
    const form = new FormData();
    form.append('file', new Blob(['brass']), 'lamp.txt');
    return (await ask('POST', '/drive/files', form)).json();
  };
  const [first, second] = [await upload(), await upload()];
  expect(second.name).toBe('lamp (2).txt');
  for (let reading = 0; reading < 2; reading++)
    expect(await (await ask('GET', `/drive/files/${first.id}/content`)).text()).toBe('brass');
});
