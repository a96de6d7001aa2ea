import type { ScrollView, TextInput, View } from 'react-native';

/** Whether keys have done what happens now, and not in a field. */
export const isDoneByKeys = (): boolean => false;

/** When what has opened is gone, the keys go on where it was opened. On phones, what lay in front before is in front again. */
export const useFocusBack = (): void => {};

/**
 * Takes the keys to what a button has led to, such as a field that was just added: `ref={isNew ? keysGoTo : undefined}`.
 * On phones the keyboard stays closed until somebody wants to type.
 */
export const keysGoTo = (_place: TextInput | View | ScrollView | null): void => {};

/** So to the first control of what has opened, and not to its way out. */
export const keysGoInto = (_content: View | null): void => {};
