import { expect, test, vi } from 'vitest';

import type { ChatMessage } from '@/shared';

import { PASSWORD } from '../demo';
import { signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

/** What the devices keep while their apps are closed. */
const device = vi.hoisted(() => new Map<string, string>());
vi.mock('@react-native-async-storage/async-storage', () => ({
  default: {
    getItem: async (key: string) => device.get(key) ?? null,
    setItem: async (key: string, value: string) => void device.set(key, value),
    getAllKeys: async () => [...device.keys()],
    multiRemove: async (keys: string[]) => {
      for (const key of keys) device.delete(key);
    },
  },
}));

const server = await testServer();

const seed = Number(process.env.SEED ?? Date.now() % 1_000_000);
let state = seed;
/** True so many times in a hundred. */
function happens(percent: number) {
  state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
  return (state / 2 ** 31) * 100 < percent;
}

/** Time runs so many times as fast, for the apps as for the server: pauses of minutes pass in a moment. */
const SPEED = 100;
const { now } = Date;
const { setTimeout: later, fetch: send } = globalThis;
const start = now();
const sleep = (milliseconds: number) => new Promise((done) => later(done, milliseconds));

let isCalm = false;
const lose = () => Promise.reject(new TypeError('The network is gone'));
async function riskyFetch(...request: Parameters<typeof fetch>) {
  if (isCalm || String(request[0]).includes('/auth/login')) return send(...request);
  if (happens(10)) return lose();
  if (happens(5)) return new Response('{}', { status: 503 });
  const answer = await send(...request);
  return happens(10) ? lose() : answer;
}

/** An app from its start: nothing is left of the one before but what the device has kept. */
async function openApp(email: string, spaceId: string) {
  vi.resetModules();
  const { useAuthStore } = await import('@/session/auth.store');
  const { useChatStore } = await import('@/modules/chat/store/chat.store');
  const { useChatOutboxStore } = await import('@/modules/chat/store/outbox');
  const { connectChatSocket } = await import('@/modules/chat/store/socket');
  const [auth, chat] = [useAuthStore.getState, useChatStore.getState];
  const enter = async () => {
    await auth().login(email, PASSWORD);
    void chat().setCurrentUser(auth().user?.id ?? null);
    void chat().hydrateFromCache();
    chat().setActiveSpace(spaceId);
    void chat().loadMessages(spaceId);
  };
  useAuthStore.setState({ ready: true });
  await enter();
  return {
    email,
    write: (text: string) => chat().sendMessage(spaceId, text),
    cut: () => connectChatSocket().io.engine?.close(),
    kill: () => chat().setCurrentUser(null),
    /** A session that could not be renewed leads back to the sign-in. */
    stayIn: async () => void (auth().user ?? (await enter())),
    shown: () => chat().messagesBySpace[spaceId] ?? [],
    waiting: () => useChatOutboxStore.getState().ops.length,
    loadAll: async () => {
      await chat().loadMessages(spaceId);
      while (chat().hasMore[spaceId]) await chat().loadOlder(spaceId);
    },
  };
}

const texts = (messages: ChatMessage[]) => messages.map(({ body }) => body);

test('every message arrives exactly once and in order, whatever happens to network, session and app', async () => {
  console.log(`seed ${seed}`);
  const nora = await signIn(server);
  const theo = await (await signIn(server, 'theo@wickford.test')).me();
  const { id } = await nora.createChatSpace({ name: 'storm', memberIds: [theo.id] });
  vi.stubEnv('EXPO_PUBLIC_SERVER', server.origin);
  vi.stubEnv('QUORVANE_ACCESS_SECONDS', '60');
  vi.stubGlobal('fetch', riskyFetch);
  vi.spyOn(Date, 'now').mockImplementation(() => start + (now() - start) * SPEED);
  vi.stubGlobal('setTimeout', (act: () => void, wait = 0, ...given: []) => later(act, wait / SPEED, ...given));

  const apps = [await openApp('owner@wickford.test', id), await openApp('theo@wickford.test', id)];
  const written: string[] = [];
  for (let step = 0; step < 400; step++) {
    const turn = Number(happens(50));
    const app = apps[turn];
    if (!app) throw new Error();
    await app.stayIn();
    const text = `${app.email} ${step}`;
    app.write(text);
    written.push(text);
    if (happens(4)) app.cut();
    if (happens(3)) {
      await app.kill();
      apps[turn] = await openApp(app.email, id);
    }
    await sleep(2);
  }

  isCalm = true;
  await vi.waitFor(async () => {
    for (const app of apps) await app.stayIn();
    expect(apps.map((app) => app.waiting())).toEqual([0, 0]);
  }, 60_000);
  const all: ChatMessage[] = [];
  for (let before: string | null | undefined; before !== null; ) {
    const page = await nora.listChatMessages(id, { limit: 200, before });
    all.unshift(...page.messages);
    before = page.nextBefore;
  }
  for (const app of apps) {
    const isTheirs = (text: string) => text.startsWith(app.email);
    expect(texts(all).filter(isTheirs)).toEqual(written.filter(isTheirs));
    await vi.waitFor(() => expect(texts(app.shown()).slice(-30)).toEqual(texts(all).slice(-30)), 30_000);
    await app.loadAll();
    expect(app.shown().map((message) => message.id)).toEqual(all.map((message) => message.id));
  }
}, 120_000);
