import AsyncStorage from '@react-native-async-storage/async-storage';

const KEY = 'qv-unfinished';

/** What is unsaved when the app may end, on the device until the next start. */
export const lastWords = {
  /** A longer text could not be read again on every phone, and would take all the rest with it. */
  longest: 1_000_000,
  read: async (): Promise<string[]> => [(await AsyncStorage.getItem(KEY)) ?? []].flat(),
  write: (text: string): Promise<void> => AsyncStorage.setItem(KEY, text),
  forget: (): Promise<void> => AsyncStorage.removeItem(KEY),
  /** Also what other windows of the app have left. */
  forgetAll: (): Promise<void> => AsyncStorage.removeItem(KEY),
};
