import AsyncStorage from '@react-native-async-storage/async-storage';

const KEY = 'qv-installed';

/**
 * Runs `forget` at the first start after an installation. An iPhone's key store outlives the app, and whoever installs
 * it again may be somebody else, so this comes before anything is read there. A mark in the app's own store, which goes
 * with the app, tells the first start from others.
 */
export async function atFirstStart(forget: () => Promise<unknown>): Promise<void> {
  const mark = await AsyncStorage.getItem(KEY).catch(() => 'unknown');
  if (mark) return;
  await forget();
  await AsyncStorage.setItem(KEY, 'yes').catch(() => {});
}
