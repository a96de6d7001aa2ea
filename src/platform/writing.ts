import type { TextInput, TextInputProps } from 'react-native';

/** A phone's keyboard begins a new line with its Enter key; what is written goes out with a button. */
export const sendsByKey = (_send: () => void): TextInputProps['onKeyPress'] => undefined;

/** After a tap on that button the keyboard stays as it was. */
export const goOnWriting = (_field: TextInput | null): void => {};
