import AsyncStorage from '@react-native-async-storage/async-storage';

const KEY = 'qv-unfinished';

/** Unsaved texts on the device, for when the app ends. They last until the next start. */
export const lastWords = {
  /**
   * The longest text that is kept, in characters. Some phones could not read a longer one again, and would lose all the
   * rest with it.
   */
  longest: 1_000_000,
  read: async (): Promise<string[]> => [(await AsyncStorage.getItem(KEY)) ?? []].flat(),
  write: (text: string): Promise<void> => AsyncStorage.setItem(KEY, text),
  forget: (): Promise<void> => AsyncStorage.removeItem(KEY),
  /** Forgets all texts, also those of other windows. */
  forgetAll: (): Promise<void> => AsyncStorage.removeItem(KEY),
};
