import type { ScrollView, TextInput, View } from 'react-native';

/** Whether the person has just used the keyboard to press something, and not to write in a field. */
export const isDoneByKeys = (): boolean => false;

/**
 * Gives the focus back to where something was opened, once that is gone. On phones, what lay in front before is in
 * front again.
 */
export const useFocusBack = (): void => {};

/**
 * Moves the focus to what a button has led to, such as a field that was just added: `ref={isNew ? keysGoTo :
 * undefined}`. On phones the keyboard stays closed until somebody wants to type.
 */
export const keysGoTo = (_place: TextInput | View | ScrollView | null): void => {};

/** Moves the focus to the first control of what has opened, and not to its way out. */
export const keysGoInto = (_content: View | null): void => {};
