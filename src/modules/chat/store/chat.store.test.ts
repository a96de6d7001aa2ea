/*
 * Tests the chat store together with its outbox and cache, from an action down to what is left on
 * the device. Storage is a Map and the server's calls are spied on or stubbed, so a test decides
 * what succeeds and when. Before each one the last person's state goes, the Map is emptied and
 * nora signs in with two spaces, shop and fair. Tests then act through `chat()`, wait with
 * `settle` or a poll, and compare what is shown, stored or sent.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import { changePerson } from '@/session/person';
import type { ChatMessage, ChatSpace } from '@/shared/chat';

import { purgeChatForUser } from './cache';
import { useChatStore } from './chat.store';
import { useChatOutboxStore } from './outbox';
import { resumeChatOutbox, retryDelay } from './outboxWorker';

/**
 * `vi.mock` is moved above the imports, so the Map that its factory uses has to come from
 * `vi.hoisted`; a plain constant would not exist yet.
 */
const device = vi.hoisted(() => new Map<string, string>());
vi.mock('@react-native-async-storage/async-storage', () => ({
  default: {
    getItem: async (key: string) => device.get(key) ?? null,
    // The Map changes within the call itself, before any await. The test that copies the device
    // right after the tap relies on this.
    setItem: async (key: string, value: string) => void device.set(key, value),
    getAllKeys: async () => [...device.keys()],
    multiRemove: async (keys: string[]) => {
      for (const key of keys) device.delete(key);
    },
  },
}));

/**
 * A function, so that each call reads the state of that moment; a result kept from earlier would
 * go stale.
 */
const chat = useChatStore.getState;
const space = (id: string, about = {}) =>
  ({ id, kind: 'channel', memberIds: ['nora'], memberCount: 1, unread: 0, lastMessageAt: null, ...about }) as ChatSpace;
/**
 * By default theo writes in shop, and the id serves as the body, so that lists of bodies can name
 * messages. They share one time unless a test gives another.
 */
const message = (id: string, about = {}) =>
  ({
    id,
    spaceId: 'shop',
    senderId: 'theo',
    body: id,
    createdAt: new Date(2027, 0, 1).toISOString(),
    ...about,
  }) as ChatMessage;
/**
 * Gives body and status in one string: a waiting message reads 'Hello sending', one without a
 * status just 'Hello'. A space with nothing loaded gives an empty list.
 */
const shown = () =>
  (chat().messagesBySpace.shop ?? []).map(({ body, _status }) => [body, _status].filter(Boolean).join(' '));
/**
 * Ten milliseconds of real time let mocked answers and device writes run their course, yet are far
 * shorter than the pauses before a new try, which begin at 3 seconds.
 */
const settle = () => new Promise((done) => setTimeout(done, 10));
/**
 * Makes an implementation that rejects. Without a status the failure counts as a server that was
 * not reached, which the store reports as 'Cannot reach'.
 */
const fail = (status?: number) => () => Promise.reject(new RequestFailure(status));

beforeEach(async () => {
  vi.restoreAllMocks();
  // The store is a module that outlives a single test, so what the last one left in memory has to
  // go first.
  changePerson();
  await settle(); // The test before may still write to the device.
  device.clear();
  await chat().setCurrentUser('nora');
  useChatStore.setState({ spaces: [space('shop'), space('fair')] });
});

test('a refused message stays, marked, until the person tries again', async () => {
  const send = vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail(422));
  chat().sendMessage('shop', ' Too long ');
  expect(shown()).toEqual(['Too long sending']);
  await settle();
  // A refusal with 422 is final: the operation has left the outbox, and the words live on in the
  // room's message alone.
  expect([shown(), useChatOutboxStore.getState().ops]).toEqual([['Too long failed'], []]);
  expect(chat().messagesBySpace.shop?.[0]?._refusal).toBeTruthy();

  changePerson();
  // The purge spares failed messages in the cache, so the room shows this one after the next
  // sign-in, even though the server cannot be reached.
  await purgeChatForUser('nora');
  await chat().setCurrentUser('nora');
  vi.spyOn(apiClient, 'listChatMessages').mockImplementation(fail());
  await chat().loadMessages('shop');
  expect([shown(), chat().error]).toEqual([['Too long failed'], expect.stringContaining('Cannot reach')]);

  // The answer carries the same `clientMessageId`, by which the store puts it in place of the
  // failed message instead of adding a second one.
  send.mockImplementation(async (_, { clientMessageId }) => message('Too long', { senderId: 'nora', clientMessageId }));
  chat().retryFailed('shop', chat().messagesBySpace.shop?.[0]?.clientMessageId ?? '');
  await settle();
  expect(shown()).toEqual(['Too long']);
});

// These failures do not condemn the message itself: no answer, no valid sign-in, a timeout, too
// many requests, a service that is down. So it stays in the outbox, unlike after 422.
test.each([undefined, 401, 408, 429, 503])(
  'after a failure with status %s a message waits, also for the next start',
  async (status) => {
    vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail(status));
    chat().sendMessage('shop', 'Hello', {
      replyToId: '1',
      replyPreview: { body: 'Hi?', senderId: 'theo', senderName: 'Theo' },
    });
    await settle();
    changePerson();
    // The outbox key begins with 'qv:chat-outbox:' and not with 'qv:chat:', so the purge passes it
    // by. The message comes back with its reply preview and the one attempt already counted.
    await purgeChatForUser('nora');
    expect(shown()).toEqual([]);
    await chat().setCurrentUser('nora');
    expect(shown()).toEqual(['Hello sending']);
    expect(chat().messagesBySpace.shop).toMatchObject([{ replyToBody: 'Hi?', replyToSenderName: 'Theo' }]);
    expect(useChatOutboxStore.getState().ops).toMatchObject([{ attempts: 1, body: 'Hello' }]);
  },
);

test('on a full device a message takes the room of those that the server has, too', async () => {
  const refused = message('Refused', { _status: 'failed' });
  // Put straight into the Map, past the limit below. The body alone has 3 × 1000 = 3000 characters
  // and the JSON adds more, so the next write fails until something goes.
  device.set('qv:chat:nora:msgs:fair', JSON.stringify([message('old'.repeat(1000)), refused]));
  vi.spyOn(AsyncStorage, 'setItem').mockImplementation(async (key, value) => {
    // Measures the device as it would be after the write, with the new value in place of the old,
    // and throws before anything changes.
    const texts = [...new Map(device).set(key, value).values()];
    if (texts.join('').length > 3000) throw new Error('database or disk is full');
    device.set(key, value);
  });
  vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail());
  chat().sendMessage('shop', 'Hello');
  await settle();
  expect(device.get('qv:chat-outbox:nora')).toContain('Hello');
  // The long message could go because the server has it; the refused one was written back alone.
  expect(device.get('qv:chat:nora:msgs:fair')).toBe(JSON.stringify([refused]));
});

// Each row holds a status and the bodies tried. No answer or a 503 holds up the queue at the first
// message; a 500 is put down to that message, so the second may go ahead.
test.each([
  [undefined, ['First']],
  [503, ['First']],
  [500, ['First', 'Second']],
])('a message overtakes no other one, but for one on which the server stumbles (%s)', async (status, tried) => {
  const send = vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail(status));
  chat().sendMessage('shop', 'First');
  chat().sendMessage('shop', 'Second');
  await settle();
  expect(send.mock.calls.map(([, { body }]) => body)).toEqual(tried);
});

test('however many messages wait without a network, they try again soon', async () => {
  const send = vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail());
  const bodies = ['1', '2', '3', '4', '5', '6', '7', '8'];
  for (const body of bodies) {
    chat().sendMessage('shop', body);
    await settle();
  }
  const pauses = useChatOutboxStore.getState().ops.map(({ nextAt }) => nextAt - Date.now());
  // A first pause is at most 1.3 × 3000 = 3900 milliseconds. Pauses that grew with the number of
  // waiting messages would go past 4000 here.
  expect(Math.max(...pauses)).toBeLessThan(4000);

  send.mockClear().mockImplementation(async (_, { body = '', clientMessageId }) => message(body, { clientMessageId }));
  // Resuming tries at once, without waiting for the pauses to end, and keeps the order in which
  // the messages were written.
  resumeChatOutbox();
  await settle();
  expect(send.mock.calls.map(([, { body }]) => body)).toEqual(bodies);
});

test('two windows of a person lose neither what waits nor what was refused', async () => {
  // Stubbed at `fetch`, below the API client: each window loads its modules anew, so a spy on the
  // client imported above would not reach them.
  const answer = async (_: string, { body }: RequestInit) =>
    new Response('{}', { status: String(body).includes('Refused') ? 422 : 503 });
  vi.stubGlobal('fetch', answer);
  const openWindow = async () => {
    // After the reset, the import gives a new store with its own memory, while `device` stays the
    // same Map: separate windows over one storage.
    vi.resetModules();
    const { useChatStore } = await import('./chat.store');
    await useChatStore.getState().setCurrentUser('nora');
    await useChatStore.getState().recallMessages('shop');
    return useChatStore.getState;
  };
  // Both open before anything is written, so neither has read the other's messages. A window that
  // wrote back just its own list would wipe out the other's.
  const [one, other] = [await openWindow(), await openWindow()];
  for (const [window, text] of [
    [one, 'Refused'],
    [one, 'Waits'],
    [other, 'Refused, too'],
    [other, 'Waits, too'],
  ] as const) {
    window().sendMessage('shop', text);
    await settle();
  }
  // A third window knows only what the device holds, so it shows whether all four messages were
  // kept.
  const next = await openWindow();
  vi.unstubAllGlobals();
  const left = next().messagesBySpace.shop?.map(({ body, _status }) => `${body}: ${_status}`);
  expect(left).toEqual(['Refused: failed', 'Waits: sending', 'Refused, too: failed', 'Waits, too: sending']);
});

// The bases double with each try: 3000 × 2⁵ = 96 000 at the sixth. The seventh would be 192 000
// and is held at 120 000, as is the fiftieth.
test('the pauses between tries grow from 3 seconds to 2 minutes, and a third more at most', () => {
  for (const [attempts, base] of [
    [1, 3000],
    [2, 6000],
    [6, 96_000],
    [7, 120_000],
    [50, 120_000],
  ] as const) {
    expect(retryDelay(attempts)).toBeGreaterThanOrEqual(base);
    expect(retryDelay(attempts)).toBeLessThanOrEqual(1.3 * base);
  }
});

test('a room that could not be loaded says so there, not in the room that is open by then', async () => {
  vi.spyOn(apiClient, 'listChatMessages').mockImplementation(fail());
  // Not awaited yet, so that the failure comes in when fair is already the active room.
  const shop = chat().loadMessages('shop');
  chat().setActiveSpace('fair');
  await shop;
  expect(chat().error).toBeNull();
  await chat().loadMessages('fair');
  expect(chat().error).toContain('Cannot reach');
});

test('what others write counts as unread, unless their room is open', async () => {
  const markRead = vi.spyOn(apiClient, 'markChatRead').mockResolvedValue();
  const unread = () => Object.fromEntries(chat().spaces.map(({ id, unread }) => [id, unread]));
  chat().applyIncomingMessage(message('1'));
  // Delivered twice, a message counts once. The next one is nora's own from another device: it
  // joins the list but does not count as unread.
  chat().applyIncomingMessage(message('1'));
  chat().applyIncomingMessage(message('2', { senderId: 'nora', clientMessageId: 'from my other phone' }));
  expect([unread(), shown(), chat().spaces[0]?.id]).toEqual([{ shop: 1, fair: 0 }, ['1', '2'], 'shop']);
  chat().applyMessageUpdate('shop', message('2', { body: 'two' }));
  expect(chat().spaces[0]).toMatchObject({ lastMessagePreview: 'two' });

  useChatStore.setState({ activeSpaceId: 'fair' });
  chat().applyIncomingMessage(message('3', { spaceId: 'fair' }));
  chat().applyIncomingMessage(message('4', { spaceId: 'fair' }));
  expect(unread()).toEqual({ shop: 1, fair: 0 });
  // Two messages in the open room lead to a single mark, for the newer one.
  await expect.poll(() => markRead.mock.calls).toEqual([['fair', '4']]);
  chat().applySpaceNews({ spaceId: 'shop', unread: 0 }); // They were read on another device.
  // The open room keeps its count of 0 against the 1 that comes in here, but takes the new name.
  chat().applySpaceNews({ spaceId: 'fair', unread: 1, name: 'Autumn fair' });
  expect([unread(), chat().spaces.find(({ id }) => id === 'fair')?.name]).toEqual([
    { shop: 0, fair: 0 },
    'Autumn fair',
  ]);

  // A message from a space that the list does not hold makes the store load the list, and once is
  // enough.
  const list = vi.spyOn(apiClient, 'listChatSpaces').mockResolvedValue([space('new', { unread: 1 })]);
  chat().applyIncomingMessage(message('5', { spaceId: 'new' }));
  await expect.poll(() => unread()).toEqual({ new: 1 });
  expect(list).toHaveBeenCalledOnce();
});

test('a change that the server refuses is taken back, and the caller hears of it', async () => {
  chat().applyIncomingMessage(message('Opal', { senderId: 'nora' }));
  vi.spyOn(apiClient, 'editChatMessage').mockImplementation(fail(403));
  vi.spyOn(apiClient, 'deleteChatMessage').mockImplementation(fail());
  const edit = chat().editMessage('shop', 'Opal', 'Clear');
  // Checked before the edit is awaited: the new text shows at once, and the refusal then brings
  // 'Opal' back.
  expect(shown()).toEqual(['Clear']);
  await expect(edit).rejects.toThrow();
  await expect(chat().deleteMessage('shop', 'Opal')).rejects.toThrow();
  expect(shown()).toEqual(['Opal']);
});

test('pins follow what happens to their messages', () => {
  const pins = () =>
    chat()
      .pinsBySpace.shop?.map(({ id }) => id)
      .join(' ');
  useChatStore.setState({ pinsBySpace: { shop: [message('old', { pinned: true })] } });
  // A pinned message that the list lacks goes in front, and one that it has changes in place.
  // Below, a deleted message and one that comes without its pin both drop out.
  chat().applyMessageUpdate('shop', message('new', { pinned: true }));
  chat().applyMessageUpdate('shop', message('old', { pinned: true, body: 'Changed' }));
  expect([pins(), chat().pinsBySpace.shop?.[1]?.body]).toEqual(['new old', 'Changed']);
  chat().applyMessageDelete('shop', 'new');
  chat().applyMessageUpdate('shop', message('old'));
  expect(pins()).toBe('');
});

test('whoever reads further up keeps their place when the connection is back, unless a page does not reach it', async () => {
  vi.spyOn(apiClient, 'markChatRead').mockResolvedValue();
  const list = vi.spyOn(apiClient, 'listChatMessages');
  // Names a message by its day, so that id, body and time agree. In the pages below, `nextBefore`
  // is the id of the first message.
  const on = (day: number) => message(`${day}`, { createdAt: new Date(2027, 0, day).toISOString() });
  const answer = (...days: number[]) => {
    const messages = days.map(on);
    list.mockResolvedValueOnce({ messages, nextBefore: `${days[0]}`, hasMore: true });
  };
  answer(4, 5);
  await chat().loadMessages('shop');
  answer(2, 3);
  await chat().loadOlder('shop');
  // This page shares 5 with the list, so the two join without a gap, and `nextBefore` stays at
  // '2', where the older page left off.
  answer(5, 6);
  await chat().loadMessages('shop', { reset: false });
  expect([shown(), chat().nextBefore.shop]).toEqual([['2', '3', '4', '5', '6'], '2']);
  for (const day of [7, 8, 9]) chat().applyIncomingMessage(on(day)); // More than the next page holds.
  answer(9, 10);
  await chat().loadMessages('shop', { reset: false });
  expect([shown(), chat().nextBefore.shop]).toEqual([['2', '3', '4', '5', '6', '7', '8', '9', '10'], '2']);
  // 12 and 13 do not touch 10, the newest one shown. The second, longer page does, so the list
  // runs from 2 to 13, which makes 12 messages.
  answer(12, 13);
  answer(10, 11, 12, 13); // The longest page reaches what is there.
  await chat().loadMessages('shop', { reset: false });
  expect([shown().length, chat().nextBefore.shop]).toEqual([12, '2']);
  // Here even the longer page starts at 16 and leaves a gap after 13. Joined, the list would hide
  // that 14 and 15 are absent, so it starts afresh from 16.
  answer(18, 19);
  answer(16, 17, 18, 19);
  await chat().loadMessages('shop', { reset: false });
  expect([shown(), chat().nextBefore.shop]).toEqual([['16', '17', '18', '19'], '16']);
});

test('the list keeps what was heard and chosen while it was on its way', async () => {
  let answer = (_: ChatSpace[]) => {};
  // The promise stays open until `answer` is called, so the message and the choice below come in
  // while the list is on its way. The late list brings its topic but undoes neither.
  vi.spyOn(apiClient, 'listChatSpaces').mockReturnValue(new Promise((done) => (answer = done)));
  vi.spyOn(apiClient, 'setChatNotifyPref').mockResolvedValue({ level: 'mentions' });
  const loading = chat().loadSpaces();
  chat().applyIncomingMessage(message('News'));
  await chat().setNotify('shop', 'mentions');
  answer([space('shop', { topic: 'New', notifyLevel: 'all' })]);
  await loading;
  expect(chat().spaces).toMatchObject([
    { topic: 'New', unread: 1, lastMessagePreview: 'News', notifyLevel: 'mentions' },
  ]);
});

test('a room keeps what has become of its messages while they were on their way', async () => {
  vi.spyOn(apiClient, 'markChatRead').mockResolvedValue();
  const page = { messages: [message('Lamp'), message('Secret')], nextBefore: null, hasMore: false };
  const list = vi.spyOn(apiClient, 'listChatMessages').mockResolvedValue(page);
  await chat().loadMessages('shop');
  let answer = (_: typeof page) => {};
  list.mockReturnValue(new Promise((done) => (answer = done)));
  const loading = chat().loadMessages('shop', { reset: false });
  // The page on its way holds both messages as they were before these two changes. Afterwards
  // 'Lamp' keeps its reaction, and 'Secret' stays in the list with an empty body.
  chat().applyMessageUpdate('shop', message('Lamp', { reactions: { done: ['nora'] } }));
  chat().applyMessageDelete('shop', 'Secret');
  answer(page);
  await loading;
  expect(chat().messagesBySpace.shop).toMatchObject([{ reactions: { done: ['nora'] } }, { body: '' }]);
});

test('the device forgets the messages of a space that the person is no longer in', async () => {
  // Saving the loaded list also clears out message lists of spaces that are not in it, so the key
  // of fair goes. That clearing is not awaited, hence the `settle` below.
  for (const id of ['shop', 'fair']) device.set(`qv:chat:nora:msgs:${id}`, '[]');
  vi.spyOn(apiClient, 'listChatSpaces').mockResolvedValue([space('shop')]);
  await chat().loadSpaces();
  await settle();
  expect([...device.keys()].sort()).toEqual(['qv:chat:nora:msgs:shop', 'qv:chat:nora:spaces']);
});

test('what is deleted before the server has it does not go out, and leaves nothing in the list', async () => {
  const send = vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail(422));
  // The server answers 404 to the deletion of something it does not have. The store takes this as
  // done: the call does not reject, and the message does not come back.
  const remove = vi.spyOn(apiClient, 'deleteChatMessage').mockImplementation(fail(404));
  const unsent = () => chat().messagesBySpace.shop?.at(-1)?.id ?? '';
  chat().sendMessage('shop', 'Refused');
  await settle();
  await chat().deleteMessage('shop', unsent());
  await chat().recallMessages('shop');
  expect([shown(), device.get('qv:chat:nora:msgs:shop')]).toEqual([[], '[]']);

  send.mockImplementation(fail());
  // Without an answer nobody knows whether this one arrived, so its deletion goes to the server
  // under its `clientMessageId`. The one behind it was never tried and is simply dropped: two
  // deletions, one call.
  chat().sendMessage('shop', 'May have arrived');
  await settle();
  const { clientMessageId } = chat().messagesBySpace.shop?.[0] ?? {};
  chat().sendMessage('shop', 'Waits behind it');
  await chat().deleteMessage('shop', unsent());
  await chat().deleteMessage('shop', unsent());
  resumeChatOutbox();
  await settle();
  expect([shown(), remove.mock.calls]).toEqual([[], [['shop', clientMessageId]]]);
  expect(send).not.toHaveBeenCalledWith('shop', expect.objectContaining({ body: 'Waits behind it' }));
  expect([useChatOutboxStore.getState().ops, chat().spaces[0]?.lastMessagePreview]).toEqual([[], null]);

  send.mockImplementation(async (_, { body = '', clientMessageId }) => message(body, { clientMessageId }));
  remove.mockClear().mockResolvedValue();
  chat().sendMessage('shop', 'Arrives while the person is asked');
  // The id from before the answer is used on purpose. By the time of the deletion the message has
  // the server's id, and the store must still find it.
  const asked = unsent();
  await settle();
  await chat().deleteMessage('shop', asked);
  expect(remove).toHaveBeenCalledWith('shop', 'Arrives while the person is asked', expect.anything());
});

test('a room that the list does not hold yet is asked for when it opens', async () => {
  vi.spyOn(apiClient, 'getChatSpace').mockResolvedValue(space('old', { archived: true, lastMessageAt: '2027-01-01' }));
  vi.spyOn(apiClient, 'listChatSpaces').mockResolvedValue([space('shop')]);
  chat().setActiveSpace('old');
  // Lets the request for the single room finish first. The list loaded next holds shop alone, and
  // the open room must not fall out of it.
  await settle();
  await chat().loadSpaces();
  expect(chat().spaces.map(({ id }) => id)).toEqual(['old', 'shop']);
});

test('people who come and go count at once, and whoever is taken out has the space no more', () => {
  // nora is a member from the start, so theo and jun make three, and two are left once theo has
  // gone.
  chat().applyMembers({ spaceId: 'shop', joined: ['theo', 'jun'] });
  chat().applyMembers({ spaceId: 'shop', left: ['theo'] });
  chat().applyIncomingMessage(message('Secret', { spaceId: 'fair' }));
  chat().applyMembers({ spaceId: 'fair', left: ['nora'] });
  expect(chat().messagesBySpace.fair).toBeUndefined();
  expect(chat().spaces).toMatchObject([{ id: 'shop', memberIds: ['nora', 'jun'], memberCount: 2 }]);
});

test('who has joined meanwhile counts as soon as they write', async () => {
  const joined = space('shop', { memberIds: ['nora', 'theo'], memberCount: 2 });
  // theo writes but is not among the known members, so the space is asked for. By the second
  // message theo is listed, and no further request goes out.
  const ask = vi.spyOn(apiClient, 'getChatSpace').mockResolvedValue(joined);
  chat().applyIncomingMessage(message('Hello'));
  await settle();
  chat().applyIncomingMessage(message('Hello again'));
  expect(chat().spaces.find(({ id }) => id === 'shop')).toMatchObject({ memberCount: 2 });
  expect(ask).toHaveBeenCalledTimes(1);
});

test('nothing of a person is left for the next one, on the screen or on the device', async () => {
  chat().applyIncomingMessage(message('Secret'));
  await chat().rememberMessages('shop');
  // Another person's cache on the same device has to outlive nora's purge, which covers keys that
  // begin with 'qv:chat:nora:'.
  device.set('qv:chat:theo:spaces', '[]');
  changePerson();
  expect(chat()).toMatchObject({ spaces: [], messagesBySpace: {}, currentUserId: null });
  await purgeChatForUser('nora');
  expect([...device.keys()]).toEqual(['qv:chat:theo:spaces']);
  device.set('qv:chat-outbox:theo', '[]');
  // Without an id the prefix is 'qv:chat:', which takes in everybody's cache but not the outbox
  // keys.
  await purgeChatForUser();
  expect([...device.keys()]).toEqual(['qv:chat-outbox:theo']);
});

test('a message is on the device from the tap on, and goes out when the page comes back', async () => {
  vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail());
  chat().sendMessage('shop', 'Still here');
  // Copied with no await after the send, so it holds just what was written in the same turn.
  const atTheTap = new Map(device); // The page is closed at this moment.
  await settle();
  changePerson();
  // What reached the device later is thrown away and the state of the tap put back, as if the page
  // had closed there.
  device.clear();
  for (const [key, value] of atTheTap) device.set(key, value);
  const send = vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail());
  await chat().setCurrentUser('nora');
  await settle();
  expect(send).toHaveBeenCalledWith('shop', expect.objectContaining({ body: 'Still here' }));
});

test('a room whose newest messages have not come counts nothing as read, and asks again', async () => {
  const read = vi.spyOn(apiClient, 'markChatRead').mockResolvedValue(undefined);
  // The first request fails and later ones give the page, so the room starts out without its
  // newest messages.
  const list = vi.spyOn(apiClient, 'listChatMessages').mockImplementationOnce(fail());
  const page = { messages: [message('missed'), message('new')], nextBefore: null, hasMore: false };
  list.mockResolvedValue(page);
  useChatStore.setState({ activeSpaceId: 'shop' });
  await chat().loadMessages('shop');
  chat().applyIncomingMessage(message('new'));
  // This would mark 'missed' as read along with 'new', though it was never shown, so no call goes
  // out while the messages are due.
  await chat().markRead('shop', 'new');
  expect([shown(), read.mock.calls]).toEqual([['new'], []]);
  // The store asks again by itself, and the mark follows once both messages are there.
  await expect.poll(() => shown()).toEqual(['missed', 'new']);
  expect(read).toHaveBeenCalledWith('shop', 'new');
});

test('a slow clock hides no new message', () => {
  // A message dated 2099 is far ahead of this device's clock. Sorted by time alone, the new one
  // would land before it; it has to come last.
  useChatStore.setState({ messagesBySpace: { shop: [message('later', { createdAt: '2099-01-01T00:00:00.000Z' })] } });
  vi.spyOn(apiClient, 'sendChatMessage').mockImplementation(fail());
  chat().sendMessage('shop', 'now');
  expect(shown()).toEqual(['later', 'now sending']);
});

test('after a lost connection older messages and pins are as the server has them, too', async () => {
  vi.spyOn(apiClient, 'markChatRead').mockResolvedValue(undefined);
  const at = (id: number, about = {}) =>
    message(`${id}`, { createdAt: new Date(2027, 0, 1, 0, id).toISOString(), ...about });
  // Sixty messages, one minute apart. The mocked server gives the last `limit` of them, so how far
  // a page reaches depends on what the store asks for.
  const all = Array.from({ length: 60 }, (_, id) => at(id));
  vi.spyOn(apiClient, 'listChatMessages').mockImplementation(async (_, { limit = 0 } = {}) => {
    const messages = all.slice(-limit);
    return { messages, nextBefore: null, hasMore: messages.length < all.length };
  });
  const pins = vi.spyOn(apiClient, 'listChatPins').mockResolvedValue([]);
  useChatStore.setState({ activeSpaceId: 'shop', messagesBySpace: { shop: all.slice(0, 10) } });
  await chat().loadMessages('shop', { reset: false });
  useChatStore.setState({ messagesBySpace: { shop: [...all] } }); // The person has read further up.
  // The second oldest of sixty changes, far above the newest ones, so a reload has to reach back
  // that far before 'Changed' can show.
  all[1] = at(1, { body: 'Changed', pinned: true });
  pins.mockResolvedValue([all[1]]);
  chat().missNews();
  await expect.poll(() => shown()[1]).toBe('Changed');
  expect(chat().pinsBySpace.shop).toEqual([all[1]]);
});

test('what was read does not come back as unread when the server has not heard of it', async () => {
  const unread = new Set(['shop']);
  // The first mark fails; later ones take the space out of `unread`, which plays the server's own
  // count and feeds the list below.
  const read = vi.spyOn(apiClient, 'markChatRead').mockImplementationOnce(fail());
  read.mockImplementation(async (id) => void unread.delete(id));
  vi.spyOn(apiClient, 'listChatSpaces').mockImplementation(async () => [space('shop', { unread: unread.size })]);
  await chat().markRead('shop', 'newest');
  // The server still counts 1 at this point. The two calls expected at the end are the failed mark
  // and one repeat, so the second load causes no third.
  await chat().loadSpaces();
  await chat().loadSpaces();
  expect([chat().spaces[0]?.unread, read.mock.calls.length]).toEqual([0, 2]);
});

test('a late answer to a reaction hides none that has come meanwhile', async () => {
  chat().applyIncomingMessage(message('Lamp'));
  let answer = (_: ChatMessage) => {};
  vi.spyOn(apiClient, 'reactChatMessage').mockReturnValue(new Promise((done) => (answer = done)));
  const reacting = chat().react('shop', 'Lamp', '👍');
  const both = { '👍': ['nora', 'theo'] };
  chat().applyMessageUpdate('shop', message('Lamp', { reactions: both }));
  // This answer knows of nora's reaction alone. The update that came while it was on its way has
  // theo's as well, and must win.
  answer(message('Lamp', { reactions: { '👍': ['nora'] } }));
  await reacting;
  expect(chat().messagesBySpace.shop).toMatchObject([{ reactions: both }]);
});
