import type { Readable } from 'node:stream';

import { io, type Socket } from 'socket.io-client';
import { afterEach, expect, test } from 'vitest';

import type { QvApiClient } from '@/api/client';
import type { ChatMessage } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { tell } from '../core/live';
import { personAt } from '../demo/people';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { onlinePeople } from './channel';
import { forwardMessages } from './messages';

const server = await testServer();
const sockets: Socket[] = [];
afterEach(() => {
  for (const socket of sockets.splice(0)) socket.disconnect();
});
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const jun = await signIn(server, 'jun@wickford.test');
const [noraId, theoId, junId] = await Promise.all([nora, theo, jun].map(async (client) => (await client.me()).id));
const ids = (...people: (string | undefined)[]) => people.map(String);

/** What a person's device hears, as the names of the events and their contents. */
async function connect(client: QvApiClient) {
  const path = '/api/v1/chat/socket.io';
  const auth = { token: client.getAccessTokenSync() };
  const socket = io(server.origin, { path, auth, transports: ['websocket'], forceNew: true });
  sockets.push(socket);
  const heard: [string, Partial<ChatMessage> & Record<string, unknown>][] = [];
  socket.onAny((event, content) => heard.push([event, content]));
  const outcome = await new Promise((done) => {
    socket.on('connect', () => done('connected'));
    socket.on('connect_error', ({ message }) => done(message));
  });
  return { socket, heard, outcome, of: (name: string) => heard.filter(([event]) => event === name).map(([, c]) => c) };
}

const send = (client: QvApiClient, spaceId: string, body: string, more = {}) =>
  client.sendChatMessage(spaceId, { body, ...more });

test('a message that is sent again is the same one, and unread for the others until they mark it', async () => {
  const { id } = await nora.createChatSpace({ name: 'glass', memberIds: ids(theoId) });
  const first = await send(nora, id, 'Opal, please.', { clientMessageId: 'once' });
  expect(await send(nora, id, 'Opal, please.', { clientMessageId: 'once' })).toEqual(first);
  const answer = await send(nora, id, 'Or clear?', { replyToId: first.id });
  expect(answer).toMatchObject({
    replyToBody: 'Opal, please.',
    replyToSenderId: noraId,
    replyToSenderName: 'Nora Wickford',
  });

  const seen = async (client: QvApiClient) => (await client.listChatSpaces()).find((space) => space.id === id);
  expect(await seen(theo)).toMatchObject({
    unread: 2,
    lastMessagePreview: 'Or clear?',
    isManager: false,
    memberCount: 2,
  });
  expect(await seen(nora)).toMatchObject({ unread: 0, isManager: true });
  await theo.markChatRead(id, first.id);
  expect(await seen(theo)).toMatchObject({ unread: 1 });
  await theo.markChatRead(id);
  await theo.markChatRead(id, first.id);
  expect(await seen(theo)).toMatchObject({ unread: 0 });
});

test('what is deleted goes from the answers that quote it, too', async () => {
  const { id } = await nora.createChatSpace({ name: 'regrets', memberIds: ids(theoId) });
  const hasty = await send(theo, id, 'Clear is ugly.', { clientMessageId: 'hasty' });
  await send(nora, id, 'No!', { replyToId: hasty.id });
  await theo.deleteChatMessage(id, 'hasty');
  await send(nora, id, 'Good.', { replyToId: hasty.id });
  const { messages } = await nora.listChatMessages(id);
  expect(messages.map(({ replyToBody }) => replyToBody)).toEqual([null, 'Message deleted', 'Message deleted']);
});

test('older messages come page by page, oldest first, however fast they were written', async () => {
  const { id } = await nora.createChatSpace({ name: 'count' });
  for (let number = 1; number <= 5; number++) await send(nora, id, `${number}`);
  const texts = ({ messages }: { messages: ChatMessage[] }) => messages.map(({ body }) => body).join('');
  const newest = await nora.listChatMessages(id, { limit: 3 });
  const older = await nora.listChatMessages(id, { limit: 3, before: newest.nextBefore });
  expect([texts(newest), newest.hasMore, texts(older), older.hasMore, older.nextBefore]).toEqual([
    '345',
    true,
    '12',
    false,
    null,
  ]);
  expect(new Set([...newest.messages, ...older.messages].map(({ createdAt }) => createdAt)).size).toBe(5);
});

test('the same people have one conversation, and a name makes another one', async () => {
  const dm = await nora.openChatDm({ userIds: ids(theoId) });
  expect(await theo.openChatDm({ userIds: ids(noraId, theoId) })).toMatchObject({ id: dm.id, kind: 'dm' });
  const named = await nora.openChatDm({ userIds: ids(theoId), name: 'Covers' });
  expect(named).toMatchObject({ kind: 'group_dm', memberCount: 2 });
  expect((await theo.openChatDm({ userIds: ids(noraId), name: 'Covers' })).id).toBe(named.id);
  expect(await refusal(nora.leaveChatSpace(dm.id))).toBe('A conversation of two people cannot be left.');
});

test('what is said in a space stays with its members', async () => {
  const { id } = await nora.createChatSpace({ name: 'secret', visibility: 'private', memberIds: ids(theoId) });
  const message = await send(nora, id, 'The heron lamp');
  await theo.toggleChatSave(id, message.id);
  const gone = 'This conversation no longer exists, or you are not in it.';
  for (const attempt of [jun.listChatMessages(id), send(jun, id, 'Hello'), jun.reactChatMessage(id, message.id, '👍')])
    expect(await refusal(attempt)).toBe(gone);
  expect(await refusal(jun.joinChatSpace(id))).toBe('This channel is no longer open to join.');
  expect([await jun.searchChat('heron'), await jun.searchChat('heron', id)]).toEqual([[], []]);
  expect(await theo.searchChat('HER lamp')).toMatchObject([{ id: message.id, saved: true }]);

  await nora.removeChatMember(id, String(theoId));
  expect([await theo.searchChat('heron'), await theo.listSavedChatMessages()]).toEqual([[], []]);
  expect(await refusal(theo.listChatMessages(id))).toBe(gone);
});

test('whoever is alone in a private channel stays, since nobody could add them again', async () => {
  const { id } = await nora.createChatSpace({ name: 'mine', visibility: 'private', memberIds: ids(theoId) });
  const [noras, theos] = [await connect(nora), await connect(theo)];
  await nora.leaveChatSpace(id);
  expect(await refusal(theo.leaveChatSpace(id))).toContain('Nobody else here could add you');
  await theo.addChatMembers(id, ids(noraId, junId));
  const left = { spaceId: id, left: [noraId] };
  await expect.poll(() => noras.of('members')).toEqual([left, { spaceId: id, joined: [noraId] }]);
  expect(theos.of('members')).toEqual([left, { spaceId: id, joined: [noraId, junId] }]);
});

test('colleagues whose accounts are disabled keep no private channel open, and lead none', async () => {
  const [elias, rosa] = await Promise.all(['elias', 'rosa'].map((name) => signIn(server, `${name}@wickford.test`)));
  const [eliasId = '', rosaId = ''] = await Promise.all([elias, rosa].map(async (one) => (await one?.me())?.id));
  const memberIds = [eliasId, rosaId];
  const { id } = await nora.createChatSpace({ name: 'loft', visibility: 'private', memberIds });
  await nora.adminUpdateUser(eliasId, { status: 'disabled' });
  await nora.leaveChatSpace(id);
  expect(await rosa?.getChatSpace(id)).toMatchObject({ isManager: true });
  expect(await refusal(rosa?.leaveChatSpace(id) as Promise<unknown>)).toContain('Nobody else here could add you');
  await nora.adminUpdateUser(eliasId, { status: 'active' });
  await nora.adminUpdateUser(rosaId, { status: 'disabled' });
  expect(await (await signIn(server, 'elias@wickford.test')).getChatSpace(id)).toMatchObject({ isManager: true });
  await nora.adminUpdateUser(rosaId, { status: 'active' });
});

test('nobody writes to somebody who has left', async () => {
  const { id: mayaId } = await (await signIn(server, 'maya@wickford.test')).me();
  const { id } = await nora.openChatDm({ userIds: [mayaId] });
  await send(nora, id, 'Good luck!');
  await nora.adminUpdateUser(mayaId, { status: 'disabled' });
  expect(await refusal(send(nora, id, 'Where is the key?'))).toContain('Nobody would read this');
  expect((await nora.listChatMessages(id)).messages.at(-1)).toMatchObject({ body: 'Good luck!' });
});

test('only managers rename and archive, and a channel is never without one', async () => {
  const { id } = await nora.createChatSpace({ name: 'fair', memberIds: ids(theoId) });
  expect(await refusal(theo.updateChatSpace(id, { name: 'Fair' }))).toBe(
    'Only a manager of this conversation can do that.',
  );
  await nora.leaveChatSpace(id);
  expect(await theo.updateChatSpace(id, { name: 'Fair' })).toMatchObject({ name: 'Fair', topic: null });
  expect(await nora.browseChatSpaces()).toContainEqual(expect.objectContaining({ id, isMember: false }));
  await theo.leaveChatSpace(id);
  await theo.joinChatSpace(id);
  await theo.archiveChatSpace(id);
  await theo.archiveChatSpace(id);
  expect([await theo.listChatSpaces(), await nora.browseChatSpaces()].flat()).not.toContainEqual(
    expect.objectContaining({ id }),
  );
});

test('forwarding that was interrupted goes on where it had got to, and brings nobody a second copy', async () => {
  const spaces = await Promise.all(['from', 'to', 'too'].map((name) => nora.createChatSpace({ name, memberIds: [] })));
  const [sourceSpaceId = '', ...targetSpaceIds] = spaces.map(({ id }) => id);
  const messageIds = [(await send(nora, sourceSpaceId, 'Opal')).id, (await send(nora, sourceSpaceId, 'Brass')).id];
  const forwarding = { sourceSpaceId, messageIds, targetSpaceIds };
  const begin = () => forwardMessages(server.org, personAt(server.org), forwarding, 'one wish');
  const interrupted = begin();
  for (let step = 0; step < 2; step++) interrupted.next(); // The first step only looks.
  expect([...begin()]).toHaveLength(2);
  const copies = await Promise.all(targetSpaceIds.map((id) => nora.listChatMessages(id)));
  expect(copies.map(({ messages }) => messages.map(({ body }) => body))).toEqual([
    ['Opal', 'Brass'],
    ['Opal', 'Brass'],
  ]);
});

test('a file that nobody has sent goes after a week', async () => {
  const { id } = await nora.openChatDm({ userIds: ids(theoId) });
  const upload = () => nora.uploadChatAttachment(id, { uri: 'data:text/plain,1', name: 'a.txt', type: 'text/plain' });
  const [sent, left] = [await upload(), await upload()];
  await nora.sendChatMessage(id, { attachments: [sent] });
  passTime(8 * DAY);
  doDueJobs(server.store);
  passTime();
  expect([sent, left].map((file) => server.org.files.find(file.id)?.size)).toEqual([1, undefined]);
});

test('a file goes with one message, to members alone, and runs nowhere', async () => {
  const { id } = await nora.openChatDm({ userIds: ids(theoId) });
  const file = await nora.uploadChatAttachment(id, {
    uri: 'data:text/html,<script>1</script>',
    name: 'a.html',
    type: 'text/html',
  });
  expect(await refusal(theo.sendChatMessage(id, { attachments: [file] }))).toBe('An attachment is missing.');
  const message = await nora.sendChatMessage(id, { attachments: [file] });
  expect(await refusal(nora.sendChatMessage(id, { attachments: [file] }))).toBe('An attachment is missing.');

  const address = nora.chatAttachmentUrl(id, message.id, 0);
  const open = (client: QvApiClient) => fetch(address, { headers: { authorization: `Bearer ${client.accessToken}` } });
  const answer = await open(theo);
  expect(await answer.text()).toBe('<script>1</script>');
  expect(answer.headers.get('content-disposition')).toMatch(/^attachment/);
  expect((await open(jun)).status).toBe(404);

  const { id: target } = await nora.createChatSpace({ name: 'copies', memberIds: ids(junId) });
  const copy = { sourceSpaceId: id, messageIds: [message.id], targetSpaceIds: [target] };
  expect(await nora.forwardChatMessages(copy)).toEqual({ forwarded: 1 });
  await nora.deleteChatMessage(id, message.id);
  const { messages } = await jun.listChatMessages(target);
  expect(messages).toMatchObject([{ isForwarded: true, forwardedFromName: 'Nora Wickford' }]);
  expect(
    (
      await fetch(jun.chatAttachmentUrl(target, messages[0]?.id ?? '', 0), {
        headers: { authorization: `Bearer ${jun.accessToken}` },
      })
    ).ok,
  ).toBe(true);
});

test('members hear of everything at once, each with their own stars, and strangers of nothing', async () => {
  const { id } = await nora.createChatSpace({ name: 'live', visibility: 'private', memberIds: ids(theoId) });
  const [noras, theos, juns] = await Promise.all([nora, theo, jun].map(connect));
  if (!noras || !theos || !juns) throw new Error();
  const message = await send(nora, id, 'Listen');
  await theo.toggleChatSave(id, message.id);
  await nora.reactChatMessage(id, message.id, '👍');
  noras.socket.emit('typing', { spaceId: id });
  juns.socket.emit('typing', { spaceId: id });
  juns.socket.emit('typing', null);
  for (let times = 0; times < 100; times++) noras.socket.emit('typing', { spaceId: id });
  await nora.deleteChatMessage(id, message.id);

  const deleted = [{ id: message.id, spaceId: id }];
  await expect.poll(() => [noras, theos].map(({ of }) => of('message:delete'))).toEqual([deleted, deleted]);
  expect([noras.of('message'), theos.of('message')]).toMatchObject([[{ body: 'Listen' }], [{ body: 'Listen' }]]);
  expect(theos.of('message:update')).toMatchObject([{ saved: true }, { saved: true, reactions: { '👍': [noraId] } }]);
  expect(noras.of('message:update')).toMatchObject([{ saved: false }]);
  await expect.poll(() => theos.of('typing')).toEqual([{ spaceId: id, userId: noraId, name: 'Nora Wickford' }]);
  expect(juns.heard.filter(([event]) => event !== 'presence')).toEqual([]);
});

test('what has become of a conversation reaches all devices of everybody whom it concerns', async () => {
  const { id } = await nora.createChatSpace({ name: 'lamps', memberIds: ids(theoId) });
  await send(theo, id, 'Opal?');
  const [noras, theos] = await Promise.all([nora, theo].map(connect));
  await nora.markChatRead(id);
  await nora.updateChatSpace(id, { name: 'glass' });
  await nora.leaveChatSpace(id);
  await theo.archiveChatSpace(id);
  const news = (...changes: object[]) => changes.map((change) => ({ spaceId: id, ...change }));
  const theirs = news({ name: 'glass' }, { isManager: true }, { archived: true });
  await expect.poll(() => theos?.of('space')).toEqual(theirs);
  expect(noras?.of('space')).toEqual(news({ unread: 0 }, { name: 'glass' }));
});

test('a connection needs a token, tells who is online, and ends with the session', async () => {
  const rosa = await signIn(server, 'rosa@wickford.test');
  const { id: userId } = await rosa.me();
  const { of } = await connect(nora);
  const { socket } = await connect(rosa);
  await expect.poll(() => of('presence')).toContainEqual({ userId, online: true });
  expect(await nora.chatPresence()).toContain(userId);

  const stolen = rosa.accessToken;
  await rosa.logout();
  await expect.poll(() => socket.connected).toBe(false);
  await expect.poll(() => of('presence')).toContainEqual({ userId, online: false });
  await rosa.setTokens(stolen);
  expect((await connect(rosa)).outcome).toBe('Your session has ended. Sign in again.');
});

test('who was away for a moment gets what was said meanwhile', async () => {
  const { id } = await nora.createChatSpace({ name: 'tunnel', memberIds: ids(theoId) });
  const { socket, of } = await connect(theo);
  await send(nora, id, 'Before');
  await expect.poll(() => of('message')).toHaveLength(1);
  socket.io.engine.close();
  await send(nora, id, 'In the tunnel');
  await expect.poll(() => of('message')).toMatchObject([{ body: 'Before' }, { body: 'In the tunnel' }]);
  expect(socket.recovered).toBe(true);
});

test('a client that takes nothing any more loses its connection, and nobody has hundreds of them', async () => {
  const { socket } = await connect(nora);
  const { ws } = socket.io.engine.transport as unknown as { ws: WebSocket & { _socket: Readable } };
  ws._socket.pause();
  expect(onlinePeople(server.org)).toContain(noraId);
  for (let at = 0; at < 40; at++) tell(server.org, [noraId ?? ''], 'message', () => 'lamps '.repeat(100_000));
  await expect.poll(() => onlinePeople(server.org)).not.toContain(noraId);

  const outcomes: unknown[] = [];
  for (let at = 0; at < 51; at++) outcomes.push((await connect(jun)).outcome);
  expect(outcomes.slice(-2)).toEqual(['connected', 'You are connected too often.']);
});
