import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import Database from 'libsql';
import { afterEach, expect, test, vi } from 'vitest';

import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import {
  accessSeconds,
  endSession,
  endSessionsOf,
  grantAccess,
  onSessionEnd,
  openSession,
  whoHolds,
} from '../core/session';
import { openStore } from '../core/store';
import { createWickford, OWNER, PASSWORD, renewPasswords } from '../demo';
import { newClient, newDevice, refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { addUser, checkPassword, setPassword, tryPassword } from './accounts';

const server = await testServer();
afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

/** Lists the paths that are asked for, and holds the answers of one of them back until it is told to let them go. */
function watchRequests(held?: string) {
  const send = fetch;
  const asked: string[] = [];
  let release = () => {};
  const released = new Promise<void>((done) => {
    release = done;
  });
  vi.stubGlobal('fetch', async (url: string, request: RequestInit) => {
    const path = url.split('/api/v1')[1] ?? '';
    asked.push(path);
    const answer = await send(url, request);
    if (path === held) await released;
    return answer;
  });
  return { asked, release };
}

test('requests that find the session expired renew it once, and then get their answers', async () => {
  const client = await signIn(server);
  const { refreshToken } = client;
  passTime(1000 * accessSeconds());

  const { asked } = watchRequests();
  const people = await Promise.all(Array.from({ length: 5 }, () => client.me()));
  expect(people.map(({ fullName }) => fullName)).toEqual(Array(5).fill('Nora Wickford'));
  expect(asked.filter((path) => path === '/auth/refresh')).toHaveLength(1);
  expect(client.refreshToken).toBe(refreshToken);
  passTime();
});

test.each([
  ['the network is gone', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['the server is being changed', async () => new Response('', { status: 503 })],
])('a session that cannot be renewed while %s goes on afterwards', async (_, renewal) => {
  const client = await signIn(server);
  const onAuthExpired = vi.fn();
  client.setOnAuthExpired(onAuthExpired);
  await client.setTokens('expired');
  const send = fetch;
  vi.stubGlobal('fetch', (url: string, request: RequestInit) =>
    url.endsWith('/auth/refresh') ? renewal() : send(url, request),
  );
  expect(await refusal(client.me())).toContain('Cannot reach the server.');
  vi.unstubAllGlobals();
  expect(await client.me()).toMatchObject({ fullName: 'Nora Wickford' });
  expect(onAuthExpired).not.toHaveBeenCalled();
});

test('a session ends for whoever stays away a month, not for whoever works every day', async () => {
  const client = await signIn(server);
  const away = async (days: number) => {
    passTime(days * DAY);
    return refusal(client.me());
  };
  expect([await away(20), await away(20), await away(31)]).toEqual([
    'accepted',
    'accepted',
    'Your session has ended. Sign in again.',
  ]);
  passTime();
});

test('while nothing can be saved, people sign in, sessions are renewed, and everybody reads on', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  const store = openStore(join(folder, 'quorvane.db'));
  const user = addUser(store, store.org('brass'), { email: 'ada@brass.test', roles: ['owner'] }, PASSWORD);
  const refreshToken = openSession(store, user);
  const other = new Database(join(folder, 'quorvane.db'));
  other.exec('begin immediate');
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  const accessToken = store.transaction(() => grantAccess(store, refreshToken));
  expect(store.transaction(() => whoHolds(store, accessToken)).user.email).toBe('ada@brass.test');
  const given = await tryPassword(store, 'ada@brass.test', PASSWORD);
  const newToken = store.transaction(() => openSession(store, checkPassword(store, 'ada@brass.test', given)));
  const newAccess = store.transaction(() => grantAccess(store, newToken));
  expect(whoHolds(store, newAccess).user.email).toBe('ada@brass.test');
  other.exec('rollback');
  endSessionsOf(store, user.id);
  expect(() => grantAccess(store, newToken)).toThrow('ended');
  complain.mockRestore();
  for (const open of [other, store]) open.close();
  rmSync(folder, { recursive: true });
});

test('another demo password takes the place of the published one everywhere, and of no password of their own', async () => {
  const store = openStore();
  createWickford(store);
  setPassword(store, 'theo@wickford.test', 'my own words');
  const opens = async (email: string, password: string) =>
    checkPassword(store, email, await tryPassword(store, email, password));
  const token = openSession(store, await opens('amara@wickford.test', PASSWORD));
  renewPasswords(store, 'a new setting');
  for (const email of [OWNER, 'amara@wickford.test']) {
    await expect(opens(email, PASSWORD)).rejects.toThrow('Invalid email or password.');
    expect((await opens(email, 'a new setting')).email).toBe(email);
  }
  expect(() => grantAccess(store, token)).toThrow('ended');
  await opens('theo@wickford.test', 'my own words');
});

test('signing out ends the session for everybody who holds its tokens, and for what it has opened', async () => {
  const client = await signIn(server);
  const { accessToken, refreshToken } = client;
  const { sessionId } = whoHolds(server.store, accessToken ?? '');
  const ended = vi.fn();
  const stop = onSessionEnd(ended);
  await client.logout();
  stop();
  expect(ended.mock.calls).toEqual([[sessionId]]);

  const onAuthExpired = vi.fn();
  const thief = newClient(server);
  thief.setOnAuthExpired(onAuthExpired);
  await thief.setTokens(accessToken, refreshToken);
  expect(await refusal(thief.me())).toBe('Your session has ended. Sign in again.');
  expect(onAuthExpired).toHaveBeenCalledOnce();
});

test('a session that has run out ends what it has opened, too', async () => {
  const { accessToken } = await signIn(server);
  const { sessionId } = whoHolds(server.store, accessToken ?? '');
  const ended: string[] = [];
  const stop = onSessionEnd((id) => ended.push(id));
  passTime(30 * DAY);
  doDueJobs(server.store);
  passTime();
  stop();
  expect(ended).toContain(sessionId);
});

test('a browser tab that learns late of its sign-out leaves whoever has come meanwhile signed in', async () => {
  const browser = newDevice();
  const [late, tab] = [newClient(server, browser), newClient(server, browser)];
  await late.login(OWNER, PASSWORD);
  await tab.hydrate();
  await tab.logout();
  await tab.login('theo@wickford.test', PASSWORD);
  expect(await refusal(late.me())).toBe('Your session has ended. Sign in again.');
  await tab.hydrate();
  expect(await tab.me()).toMatchObject({ fullName: 'Theo Lindqvist' });
});

test('two people in two tabs of a browser stay who they are, also after a renewal and an end', async () => {
  const browser = newDevice();
  const [nora, theo] = [newClient(server, browser), newClient(server, browser)];
  await nora.login(OWNER, PASSWORD);
  await theo.login('theo@wickford.test', PASSWORD);
  expect(await nora.tryRefresh()).toBe(true);
  expect(await nora.me()).toMatchObject({ fullName: 'Nora Wickford' });
  await theo.hydrate(); // He reloads the page.
  expect(await theo.me()).toMatchObject({ fullName: 'Theo Lindqvist' });

  endSession(server.store, nora.refreshToken ?? '');
  for (const ask of [nora.me, () => nora.saveMailDraft({ subject: 'For Nora’s eyes' })])
    expect(await refusal(ask())).toBe('Your session has ended. Sign in again.');
});

test('a renewal that outlasts the sign-out leaves the next session alone', async () => {
  const client = await signIn(server);
  const { release } = watchRequests('/auth/refresh');
  const renewal = client.tryRefresh();
  await client.logout();
  await client.login('theo@wickford.test', PASSWORD);
  release();
  expect(await renewal).toBe(false);
  await client.hydrate();
  expect(await client.me()).toMatchObject({ fullName: 'Theo Lindqvist' });
});

test('what a person has asked for is neither answered nor done again once somebody else is here', async () => {
  const client = await signIn(server);
  await client.setTokens('expired');
  const { asked, release } = watchRequests('/contacts/sync-org');
  const settled = vi.fn();
  client.syncOrgContacts().then(settled, settled);
  await client.login('theo@wickford.test', PASSWORD);
  client.dropAnswers();
  release();
  await client.me();
  expect(settled).not.toHaveBeenCalled();
  expect(asked).toEqual(['/contacts/sync-org', '/auth/login', '/auth/me']);
});

test('who guesses a password is stopped for a while, and nobody else', async () => {
  const client = newClient(server);
  const guess = () => refusal(client.login('amara@wickford.test', 'a guess'));
  for (let tries = 0; tries < 10; tries++) expect(await guess()).toBe('Invalid email or password.');
  expect(await guess()).toBe('Too many tries. Wait 10 minutes, then try again.');
  expect(await refusal(client.login('amara@wickford.test', PASSWORD))).toContain('Too many tries.');
  expect(await refusal(client.login('jun@wickford.test', PASSWORD))).toBe('accepted');
});

test('neither can anybody try one password on everybody', async () => {
  const client = newClient(server);
  const guess = (name: number) => refusal(client.login(`${name}@wickford.test`, PASSWORD));
  const answers = await Promise.all(Array.from({ length: 51 }, (_, name) => guess(name)));
  expect(new Set(answers)).toEqual(
    new Set(['Invalid email or password.', 'Too many tries. Wait 10 minutes, then try again.']),
  );
  expect(await refusal(client.login(OWNER, PASSWORD))).toContain('Too many tries.');
  passTime(600_000);
  expect(await refusal(client.login(OWNER, PASSWORD))).toBe('accepted');
  passTime();
});

test('people may open what they are assigned to, and administrators the administration', async () => {
  const keysOf = async (name: string) =>
    (await (await signIn(server, `${name}@wickford.test`)).me()).accessibleModuleKeys;
  const core = ['mail', 'chat', 'meet', 'contacts', 'drive', 'calendar', 'notes'];
  expect(await keysOf('jun')).toEqual(expect.arrayContaining([...core, 'support', 'projects', 'goals']));
  expect(await keysOf('jun')).not.toEqual(expect.arrayContaining(['admin']));
  expect(await keysOf('jun')).not.toEqual(expect.arrayContaining(['crm']));
  expect(await keysOf('owner')).toEqual(expect.arrayContaining([...core, 'crm', 'admin']));
});

test('sessions that have run out leave the store when somebody signs in', async () => {
  const { accessToken } = await signIn(server);
  const { sessionId } = whoHolds(server.store, accessToken ?? '');
  const isKept = () => server.store.org('').records('session').find(sessionId) !== undefined;
  passTime(31 * DAY);
  expect(isKept()).toBe(true);
  await signIn(server);
  expect(isKept()).toBe(false);
  passTime();
});
