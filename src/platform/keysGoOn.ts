import type { TextInput, View } from 'react-native';

/** Takes the keys to a field or a bar that a button has led to. On phones the keyboard stays closed until somebody wants to type. */
export const keysGoTo = (_place: TextInput | View | null): void => {};

/** So to the field of something that was just added or opened. */
export const keysGoOnHere = (_isHere: boolean): object => ({});
