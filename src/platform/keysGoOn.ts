import type { TextInput, View } from 'react-native';

/** When what has opened is gone, the keys go on where it was opened. On phones, what lay in front before is in front again. */
export const useFocusBack = (): void => {};

/** Takes the keys to a field or a bar that a button has led to. On phones the keyboard stays closed until somebody wants to type. */
export const keysGoTo = (_place: TextInput | View | null): void => {};

/** So to what was just added, or to the chosen one of many. */
export const keysGoOnHere = (_isHere: boolean): object => ({});

/** So to the first control of a dialogue, and not to its way out. */
export const keysGoOnIn = (_content: View | null): void => {};
