import { afterEach, expect, test, vi } from 'vitest';

import { goingOnFrom, ofWish } from '@/api/goesOnFrom';
import { DAY } from '@/shared/basics/durations';
import { fingerprint } from '@/shared/basics/fingerprint';

import { OWNER, PASSWORD } from '../demo';
import { publishDomain } from '../dns/records';
import { loseOneAnswer, newClient, newDevice, refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { passTime } from './clock';
import { endSessionsOf } from './session';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
afterEach(() => vi.unstubAllGlobals());

const LAMP_NAMES = {
  title: 'Lamp names',
  startAt: '2030-05-14T09:00:00Z',
  endAt: '2030-05-14T10:00:00Z',
  attendees: [{ email: 'theo@wickford.test' }],
};
const invitations = async () => (await theo.listMail('inbox', 'Lamp names')).total;

test.each([
  ['the network is gone', undefined, false],
  ['a proxy answers for the server', 502, false],
  ['the app was closed meanwhile', undefined, true],
])('an event is made once, and people are invited once, though %s', async (_, status, isClosed) => {
  const [device, before] = [newDevice(), await invitations()];
  const client = newClient(server, device);
  await client.login(OWNER, PASSWORD);
  loseOneAnswer(status);
  expect(await refusal(client.createCalendarEvent(LAMP_NAMES))).not.toBe('accepted');
  const next = isClosed ? newClient(server, device) : client;
  const { id } = await next.createCalendarEvent(LAMP_NAMES);
  expect([await next.getCalendarEvent(id), await invitations()]).toMatchObject([{ title: 'Lamp names' }, before + 1]);

  // Whoever wants a second one gets it.
  expect((await next.createCalendarEvent(LAMP_NAMES)).id).not.toBe(id);
  expect(await invitations()).toBe(before + 2);
});

test('a long letter is sent once, and its lost answer comes back whole', async () => {
  const letter = { to: [{ email: 'theo@wickford.test' }], subject: 'A long story', body: 'A lamp. '.repeat(20_000) };
  loseOneAnswer();
  expect(await refusal(nora.sendMail(letter))).toContain('Cannot reach the server');
  expect(await nora.sendMail(letter)).toMatchObject({ subject: letter.subject, body: letter.body });
  expect((await theo.listMail('inbox', 'A long story')).total).toBe(1);
});

test('what was made without an answer is not made again by somebody whose session has ended meanwhile', async () => {
  const amara = await signIn(server, 'amara@wickford.test');
  const make = () => amara.createNote({ title: 'Twins' });
  loseOneAnswer();
  expect(await refusal(make())).toContain('Cannot reach the server');
  endSessionsOf(server.store, (await amara.me()).id);
  expect(await refusal(make())).toContain('Your session has ended');
  await amara.login('amara@wickford.test', PASSWORD);
  await make();
  expect(await amara.notesItems({ q: 'Twins' })).toHaveLength(1);
});

test('who corrects what stands in a form after a lost answer reads once that it has arrived, also the next day', async () => {
  const make = (title: string, wish?: string) => nora.createNote(ofWish(wish, { title }));
  for (const wait of [0, DAY]) {
    loseOneAnswer();
    expect(await refusal(make('Lmap', 'form'))).toContain('Cannot reach the server');
    passTime(wait);
    expect((await make('Lantern', 'another form')).title).toBe('Lantern'); // What else they want is no correction.
    expect(await refusal(make('Lamp', 'form'))).toContain('Your first try has arrived after all');
    expect((await make('Lamp', 'form')).title).toBe('Lamp');
  }
});

test('another deal is accepted, though the answer to the first one got lost', async () => {
  const make = (title: string) => nora.crmCreateDeal({ title, accountName: 'Tern' });
  loseOneAnswer();
  expect(await refusal(make('Lobby'))).toContain('Cannot reach the server');
  expect((await make('Stairs')).title).toBe('Stairs');
});

test('who goes on with a form the next day makes nothing twice', async () => {
  const make = () => nora.createNote(ofWish('night', { title: 'Night train' }));
  loseOneAnswer();
  expect(await refusal(make())).toContain('Cannot reach the server');
  passTime(DAY);
  await theo.createNote({ title: 'Good morning' });
  await make();
  expect(await nora.notesItems({ q: 'Night train' })).toHaveLength(1);
});

test('what is there already is found at any time, though the first answer got lost', async () => {
  const { id } = await nora.createChatSpace({ name: 'night-shift', memberIds: [] });
  const jun = await (await signIn(server, 'jun@wickford.test')).me();
  const find = [
    () => nora.sendChatMessage(id, { body: 'Good night', clientMessageId: 'night' }), // The phone sends it again by itself.
    () => nora.openChatDm({ userIds: [jun.id] }),
    () => nora.notesOpenToday('2031-05-01'),
  ];
  for (const ask of find) {
    loseOneAnswer();
    expect(await refusal(ask())).toContain('Cannot reach the server');
  }
  passTime(DAY);
  await theo.createNote({ title: 'Good morning' });
  for (const ask of find) expect(await refusal(ask())).toBe('accepted');
  expect((await nora.listChatMessages(id)).messages).toHaveLength(1);
  passTime();

  loseOneAnswer();
  expect(await refusal(nora.notesOpenToday('2031-05-02'))).toContain('Cannot reach the server');
  expect(await refusal(nora.notesOpenToday('2031-05-03'))).toBe('accepted'); // The next day is no correction.
  const { id: colleague } = await theo.me();
  loseOneAnswer();
  expect(await refusal(nora.openChatDm({ userIds: [colleague] }))).toContain('Cannot reach the server');
  expect(await refusal(nora.openChatDm({ userIds: [jun.id] }))).toBe('accepted'); // Nor is another colleague.
});

test('what was sent without an answer is nobody else’s, and an old answer is none to a new wish', async () => {
  const ask = vi.fn();
  nora.setOnCollision(ask);
  const { id } = await nora.createNote({ title: 'Shopping' });
  const write = (body: string) => nora.updateNote(id, goingOnFrom({ body: '' }, { body }));
  for (const body of ['Eggs', 'Eggs\nB']) {
    loseOneAnswer();
    expect(await refusal(write(body))).toContain('Cannot reach the server');
  }
  expect((await write('Eggs\nButter')).body).toBe('Eggs\nButter');
  expect(ask).not.toHaveBeenCalled();

  const template = await nora.saveRelayTemplate({ name: 'Receipt', subject: 'Thanks' });
  const call = (subject: string) => nora.saveRelayTemplate({ ...template, subject });
  loseOneAnswer();
  expect(await refusal(call('X'))).toContain('Cannot reach the server');
  for (const subject of ['Y', 'X']) expect((await call(subject)).subject).toBe(subject);
  expect((await nora.listRelayTemplates()).find((one) => one.id === template.id)?.subject).toBe('X');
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

test('a test of a campaign that has changed since is sent anew, and a domain is looked up anew', async () => {
  const letter = { name: 'May', html: '<p>Lamps</p>', audienceId: (await nora.createAudience('Friends')).id };
  const { id } = await nora.saveCampaign({ ...letter, subject: 'Lmaps' });
  loseOneAnswer();
  expect(await refusal(nora.testCampaign(id))).toContain('Cannot reach the server');
  await nora.saveCampaign({ ...letter, id, subject: 'Lamps' });
  await nora.testCampaign(id);
  expect((await nora.listMail('inbox')).messages[0]?.subject).toBe('Lamps');

  const domain = await nora.adminAddDomain('lamps.example');
  loseOneAnswer();
  expect(await refusal(nora.adminVerifyDomain(domain.id, 'dns-txt'))).toContain('Cannot reach the server');
  server.store.transaction(() => publishDomain(server.store, domain.domain));
  expect(await nora.adminVerifyDomain(domain.id, 'dns-txt')).toMatchObject({ verified: true });
});

test('who may see a folder is what the last request has said, whichever answer got lost', async () => {
  const folder = await nora.createDriveFolder('Prices');
  const principal = `user:${(await theo.me()).id}`;
  const share = () => nora.shareDriveNode(folder.id, { type: 'user', email: 'theo@wickford.test', role: 'viewer' });
  const unshare = () => nora.unshareDriveNode(folder.id, principal);
  for (const [step, back, people] of [
    [share, unshare, 1],
    [unshare, share, 0],
  ] as const) {
    loseOneAnswer();
    expect(await refusal(step())).toContain('Cannot reach the server');
    await back();
    await step();
    expect(await nora.listDriveShares(folder.id)).toHaveLength(people);
  }
});

const foyers = async () => (await nora.crmDeals('Foyer')).map(({ id }) => id);
const folders = async () => (await nora.listDrive('my', null, 'Foyer')).nodes.map(({ id }) => id);
test.each([
  [
    'a deal',
    () => nora.crmCreateDeal({ title: 'Foyer', accountName: 'Tern' }),
    foyers,
    (id: string) => nora.crmDeleteDeal(id),
  ],
  [
    'a deal whose form still stands',
    () => nora.crmCreateDeal(ofWish('form', { title: 'Foyer', accountName: 'Tern' })),
    foyers,
    (id: string) => nora.crmDeleteDeal(id),
  ],
  ['a folder', () => nora.createDriveFolder('Foyer'), folders, nora.trashDriveNode],
])('%s that was made without an answer and then deleted is made anew', async (_, make, list, remove) => {
  loseOneAnswer();
  expect(await refusal(make())).toContain('Cannot reach the server');
  for (const id of await list()) await remove(id);
  const { id } = await make();
  expect(await list()).toEqual([id]);
});

test('a device keeps no word of what got no answer, and nothing once somebody else has signed in', async () => {
  const device = newDevice();
  const client = newClient(server, device);
  await client.login(OWNER, PASSWORD);
  client.retries.welcome('nora');
  loseOneAnswer();
  expect(await refusal(client.createNote({ title: 'Surprise' }))).toContain('Cannot reach the server');
  expect(await device.getRetries()).toMatch(/^(?!.*Surprise).*\/notes/);
  client.retries.welcome('nora');
  expect(await device.getRetries()).not.toBeNull();
  client.retries.welcome('theo');
  expect(await device.getRetries()).toBeNull();
});

test('what an older app has made without an answer is not made again by its update', async () => {
  const device = newDevice();
  const client = newClient(server, device);
  await client.login(OWNER, PASSWORD);
  const note = { title: 'Old lamps' };
  loseOneAnswer();
  expect(await refusal(client.createNote(note))).toContain('Cannot reach the server');
  const { tries } = JSON.parse((await device.getRetries()) ?? '');
  const [{ wish: _, until: __, ...about }] = tries;
  await device.setRetries(JSON.stringify({ tries: [{ ...about, name: '', body: fingerprint(note), isLost: true }] }));
  await newClient(server, device).createNote(ofWish('letter', note));
  expect(await client.notesItems({ q: 'Old lamps' })).toHaveLength(1);
});

test('an older app, which marks what was corrected, reads that its first try has arrived', async () => {
  const make = async (key: string, title: string) => {
    const headers = { authorization: `Bearer ${nora.accessToken}`, 'idempotency-key': key };
    const answer = await server.app.inject({ method: 'POST', url: '/api/v1/notes', headers, payload: { title } });
    return answer.json().message ?? answer.json().title;
  };
  expect([await make('a', 'Lmap'), await make('a', 'Lmap'), await make('b', 'Lamp')]).toEqual(['Lmap', 'Lmap', 'Lamp']);
  expect(await make('a;later', 'Lamp')).toContain('Your first try has arrived after all');
  expect(await make('c;later', 'Lantern')).toBe('Lantern'); // That one had never arrived.
  expect(await nora.notesItems({ q: 'Lmap' })).toHaveLength(1);
});

test('a key counts for its own request alone, whatever a file is called, and not for reading', async () => {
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
  ].map((answer) => answer.json());
  expect(await Promise.all(answers)).toMatchObject([{ label: 'Shop' }, { name: 'Fair' }]);

  const upload = async (content: string) => {
    const form = new FormData();
    form.append('file', new Blob([content]), 'lamp.txt');
    return (await ask('POST', '/drive/files', form)).json();
  };
  const files = [await upload('brass'), await upload('brass'), await upload('glass')];
  expect(files.map(({ name }) => name)).toEqual(['lamp.txt', 'lamp.txt', 'lamp (2).txt']);
  for (const content of ['brass', 'brass'])
    expect(await (await ask('GET', `/drive/files/${files[0].id}/content`)).text()).toBe(content);
});
