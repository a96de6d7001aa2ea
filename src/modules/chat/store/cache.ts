import AsyncStorage from '@react-native-async-storage/async-storage';

import { onFullDevice } from '@/session/keepTyped';
import { onSignOut } from '@/session/person';
import type { ChatMessage, ChatSpace } from '@/shared/chat';

/** How many messages of a space a device keeps. */
const MOST = 200;

/** The person whose chats are cached here. Without one, nothing is read or written. */
let user: string | null = null;
export const setChatCacheUser = (userId: string | null) => {
  user = userId;
};

const prefix = (userId?: string) => (userId ? `qv:chat:${userId}:` : 'qv:chat:');

/** Reads a list of the cache. One that cannot be read counts as never written. */
async function read<Item>(name: string): Promise<Item[] | null> {
  if (!user) return null;
  try {
    const list = JSON.parse((await AsyncStorage.getItem(prefix(user) + name)) ?? '');
    return Array.isArray(list) ? list : null;
  } catch {
    return null;
  }
}

async function forget(isMeant: (key: string) => boolean) {
  const keys = await AsyncStorage.getAllKeys();
  await AsyncStorage.multiRemove(keys.filter(isMeant));
}

function writeList(name: string, list: readonly unknown[]) {
  if (user) AsyncStorage.setItem(prefix(user) + name, JSON.stringify(list)).catch(() => {});
}

export const loadCachedSpaces = () => read<ChatSpace>('spaces');
/** Caches the spaces, and forgets the messages of those that the person has left. */
export function saveCachedSpaces(spaces: readonly ChatSpace[]) {
  writeList('spaces', spaces);
  if (!user) return;
  const start = `${prefix(user)}msgs:`;
  const kept = new Set(spaces.map(({ id }) => start + id));
  forget((key) => key.startsWith(start) && !kept.has(key)).catch(() => {});
}
export const loadCachedMessages = (spaceId: string) => read<ChatMessage>(`msgs:${spaceId}`);
export const saveCachedMessages = (spaceId: string, messages: readonly ChatMessage[]) =>
  writeList(`msgs:${spaceId}`, messages.slice(-MOST));

/** Throws cached messages away, but for refused ones: nobody else has the words. */
async function forgetMessages(start = prefix()) {
  const lists = (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(start) && key.includes(':msgs:'));
  for (const key of lists) {
    const list = async (): Promise<ChatMessage[]> => JSON.parse((await AsyncStorage.getItem(key)) ?? '');
    const refused = (await list().catch(() => [])).filter(({ _status }) => _status === 'failed');
    await (refused.length > 0 ? AsyncStorage.setItem(key, JSON.stringify(refused)) : AsyncStorage.multiRemove([key]));
  }
}

/**
 * Deletes the cache of a person's chats, or everybody's. What the server does not have waits until they come back: the
 * outbox, and what was refused.
 */
export async function purgeChatForUser(userId?: string) {
  if (!userId || user === userId) user = null; // An answer that comes now must not fill the cache again.
  const start = prefix(userId);
  await Promise.all([forget((key) => key.startsWith(start) && key.endsWith(':spaces')), forgetMessages(start)]);
}

onSignOut(purgeChatForUser);
onFullDevice(forgetMessages);
