import AsyncStorage from '@react-native-async-storage/async-storage';

import type { ChatMessage, ChatSpace } from '@/shared/chat';

/** How many messages of a space a device keeps. */
const MOST = 200;

/** Whose chats are read and written here. Without anybody, nothing is. */
let user: string | null = null;
export const setChatCacheUser = (userId: string | null) => {
  user = userId;
};

const prefix = (userId?: string) => (userId ? `qv:chat:${userId}:` : 'qv:chat:');

/** What cannot be read counts as never written. */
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

function write(name: string, list: readonly unknown[]) {
  if (user) AsyncStorage.setItem(prefix(user) + name, JSON.stringify(list)).catch(() => {});
}

export const loadCachedSpaces = () => read<ChatSpace>('spaces');
/** Whoever is no longer in a space keeps no messages of it either. */
export function saveCachedSpaces(spaces: readonly ChatSpace[]) {
  write('spaces', spaces);
  if (!user) return;
  const start = `${prefix(user)}msgs:`;
  const kept = new Set(spaces.map(({ id }) => start + id));
  forget((key) => key.startsWith(start) && !kept.has(key)).catch(() => {});
}
export const loadCachedMessages = (spaceId: string) => read<ChatMessage>(`msgs:${spaceId}`);
export const saveCachedMessages = (spaceId: string, messages: readonly ChatMessage[]) =>
  write(`msgs:${spaceId}`, messages.slice(-MOST));

/**
 * Deletes what this device keeps of a person's chats, or of everybody's. What waits to be sent stays, and goes out when
 * they come back.
 */
export async function purgeChatForUser(userId?: string) {
  if (!userId || user === userId) user = null; // An answer that comes now must not write it anew.
  await forget((key) => key.startsWith(prefix(userId)));
}
