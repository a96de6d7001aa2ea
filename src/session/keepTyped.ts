import AsyncStorage from '@react-native-async-storage/async-storage';

import type { ChatMessage } from '@/shared/chat';

/** Makes room on the device: of the cached messages only the refused ones stay, since the server has the others, too. */
async function makeRoom() {
  const lists = (await AsyncStorage.getAllKeys()).filter((key) => /^qv:chat:.*:msgs:/.test(key));
  for (const key of lists) {
    const read = async (): Promise<ChatMessage[]> => JSON.parse((await AsyncStorage.getItem(key)) ?? '');
    const messages = await read().catch(() => []);
    await AsyncStorage.setItem(key, JSON.stringify(messages.filter(({ _status }) => _status === 'failed')));
  }
}

/**
 * Keeps on this device what somebody has typed. Android gives an app six megabytes for that, and a browser less. Where it
 * is full, chats make room and `write` runs once more, with what there is to keep by then.
 */
export const keepTyped = (write: () => Promise<void>): Promise<void> => write().catch(() => makeRoom().then(write));
