import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import { changePerson } from '@/session/person';
import type { ChatMessage, ChatSpace } from '@/shared/chat';

import { useChatStore } from './chat.store';
import { isUnsent } from './merge';

vi.mock('@react-native-async-storage/async-storage', () => ({
  default: {
    getItem: async () => null,
    setItem: async () => {},
    getAllKeys: async () => [],
    multiRemove: async () => {},
  },
}));

/** The connection of the chat, as the store sees it. */
const line = vi.hoisted(() => {
  const listeners = new Map<string, (news?: object) => void>();
  const socket = {
    recovered: false,
    on: (event: string, listener: () => void) => void listeners.set(event, listener),
  };
  return { socket, tell: (event: string, news?: object) => listeners.get(event)?.(news), reopen: () => {} };
});
vi.mock('./socket', () => ({
  connectChatSocket: () => line.socket,
  disconnectChatSocket: () => {},
  reopenChatSocket: () => line.reopen(),
  joinChatSpace: () => {},
  leaveChatSpace: () => {},
  emitTyping: () => {},
}));

const ROUNDS = Number(process.env.ROUNDS ?? 100);
const first = Number(process.env.SEED ?? Date.now() % 1_000_000);
const chat = useChatStore.getState;

/** A number below another one, the same again for the same seed. */
function dice(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return Math.floor((state / 2 ** 31) * below);
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Plays a room whose messages come live while connected, and in pages that are late, get lost or fail. */
async function play(seed: number) {
  const roll = dice(seed);
  vi.spyOn(Math, 'random').mockImplementation(() => roll(1_000_000) / 1_000_000);
  const said: ChatMessage[] = [];
  const log: string[] = [];
  let isConnected = false;
  let missed: ChatMessage[] = [];
  const after = (most: number) => new Promise((done) => setTimeout(done, roll(most)));
  /** When the server confirmed a message last. The store soon notices if the connection does not bring that back. */
  let confirmedAt = 0;
  let isOver = false;
  const onTheWay = async <Answer>(answer: () => Answer) => {
    await after(3000);
    if (roll(100) < 25) throw new RequestFailure(roll(2) ? 503 : undefined);
    const given = answer();
    await after(3000);
    if (isOver) return new Promise<Answer>(() => {}); // Nobody hears answers to the last person.
    if (roll(100) < 15) throw new RequestFailure();
    return given;
  };
  const say = (senderId: string, body = '', clientMessageId: string | null = null) => {
    const known = said.find((one) => clientMessageId && one.clientMessageId === clientMessageId);
    if (known) return known;
    const createdAt = new Date(Date.now() + said.length).toISOString();
    const message = {
      id: `${said.length}`,
      spaceId: 'shop',
      senderId,
      body,
      clientMessageId,
      createdAt,
    } as ChatMessage;
    said.push(message);
    if (isConnected) line.tell('message', message);
    else missed.push(message);
    return message;
  };
  vi.spyOn(apiClient, 'listChatMessages').mockImplementation((_, { limit = 50, before } = {}) =>
    onTheWay(() => {
      const end = before ? Number(before) : said.length;
      const start = Math.max(0, end - limit);
      return { messages: said.slice(start, end), nextBefore: start > 0 ? `${start}` : null, hasMore: start > 0 };
    }),
  );
  vi.spyOn(apiClient, 'sendChatMessage').mockImplementation((_, { body, clientMessageId }) =>
    onTheWay(() => say('nora', body, clientMessageId)).finally(() => {
      confirmedAt = Date.now();
    }),
  );
  vi.spyOn(apiClient, 'markChatRead').mockImplementation(() => onTheWay(() => undefined));
  vi.spyOn(apiClient, 'listChatSpaces').mockImplementation(() => onTheWay(() => [space]));
  vi.spyOn(apiClient, 'getChatSpace').mockImplementation(() => onTheWay(() => space));
  vi.spyOn(apiClient, 'chatPresence').mockImplementation(() => onTheWay(() => []));
  const space = { id: 'shop', kind: 'channel', memberIds: ['nora', 'theo'], unread: 0 } as unknown as ChatSpace;

  const connect = () => {
    line.socket.recovered = roll(2) === 0;
    isConnected = true;
    line.tell('connect');
    if (line.socket.recovered) for (const message of missed) line.tell('message', message);
    missed = [];
  };
  line.reopen = () => setTimeout(() => isConnected || connect(), 1000);
  const open = () => {
    chat().setActiveSpace('shop');
    if (chat().newsDue.shop) void chat().loadMessages('shop', { reset: false });
  };
  const steps: Record<string, () => unknown> = {
    theo: () => say('theo'),
    many: () => Array.from({ length: roll(70) }, () => say('theo')),
    nora: () => chat().sendMessage('shop', 'Yes'),
    cut: () => {
      if (!isConnected) return connect();
      isConnected = false; // Without a word: the store may think for a while that it still hears everything.
    },
    leave: () => (chat().activeSpaceId ? chat().setActiveSpace(null) : open()),
    enter: () => {
      open();
      void chat().loadMessages('shop');
    },
    up: () => chat().loadOlder('shop'),
    react: () => {
      const message = said[roll(said.length)];
      if (message && isConnected) line.tell('message:update', { ...message, pinned: false });
    },
  };
  const shown = () => (chat().messagesBySpace.shop ?? []).filter((row) => !isUnsent(row)).map(({ id }) => Number(id));
  const check = () => {
    const ids = shown();
    if (Date.now() - confirmedAt < 2100 || chat().newsDue.shop || chat().hasMore.shop === undefined) return;
    const whole = ids.map((_, index) => (ids[0] ?? 0) + index);
    expect(ids, `seed ${seed}: ${log.join(' ')}`).toEqual(whole);
  };

  changePerson();
  await chat().setCurrentUser('nora');
  useChatStore.setState({ spaces: [space] });
  chat().bootstrapRealtime();
  steps.many?.();
  const names = Object.keys(steps);
  for (let step = 0; step < 60; step++) {
    const name = names[roll(names.length)] ?? '';
    log.push(name);
    void steps[name]?.();
    await vi.advanceTimersByTimeAsync(roll(4000) + 150); // The screen follows a rush of messages a moment later.
    check();
  }
  if (!isConnected) connect();
  open();
  await vi.advanceTimersByTimeAsync(300_000);
  check();
  expect(chat().newsDue.shop, `seed ${seed}: ${log.join(' ')}`).toBeUndefined();
  expect(shown().at(-1), `seed ${seed}: ${log.join(' ')}`).toBe(said.length - 1);
  isOver = true;
}

test('a room shows no gap, whatever gets lost, comes late or comes live, and in the end its newest message', async () => {
  for (let seed = first; seed < first + ROUNDS; seed++) await play(seed);
});
