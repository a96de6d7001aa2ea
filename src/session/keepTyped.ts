import AsyncStorage from '@react-native-async-storage/async-storage';

import type { ChatMessage } from '@/shared/chat';

const isCachedChat = (key: string) => /^qv:chat:.*:msgs:/.test(key);

/** Throws cached messages away, but for refused ones: nobody else has the words. */
export async function forgetChats(isMeant: (key: string) => boolean = () => true) {
  const lists = (await AsyncStorage.getAllKeys()).filter((key) => isCachedChat(key) && isMeant(key));
  for (const key of lists) {
    const read = async (): Promise<ChatMessage[]> => JSON.parse((await AsyncStorage.getItem(key)) ?? '');
    const refused = (await read().catch(() => [])).filter(({ _status }) => _status === 'failed');
    await (refused.length > 0 ? AsyncStorage.setItem(key, JSON.stringify(refused)) : AsyncStorage.multiRemove([key]));
  }
}

/**
 * Keeps on this device what somebody has typed. Android gives an app six megabytes for that, and a browser less. Where it
 * is full, chats make room and `write` runs once more, with what there is to keep by then.
 */
export const keepTyped = (write: () => Promise<void>): Promise<void> => write().catch(() => forgetChats().then(write));
