import type { TextInput } from 'react-native';

/** Takes the keys to a field that a button has led to. On phones the keyboard stays closed until somebody wants to type. */
export const keysGoTo = (_field: TextInput | null): void => {};

/** So to the field of something that was just added or opened. */
export const keysGoOnHere = (_isHere: boolean): object => ({});
