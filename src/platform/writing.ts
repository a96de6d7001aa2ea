import type { TextInput, TextInputProps } from 'react-native';

type KeyPress = Parameters<NonNullable<TextInputProps['onKeyPress']>>[0];

/** A phone's keyboard begins a new line with its Enter key; what is written goes out with a button. */
export const sendOnEnter = (_event: KeyPress, _send: () => void): void => {};

/** After a tap on that button the keyboard stays as it was. */
export const goOnWriting = (_field: TextInput | null): void => {};
