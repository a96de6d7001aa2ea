import type { TextInputProps } from 'react-native';

/** A phone's keyboard begins a new line with its Enter key; messages go out with their button. */
export const sendsByKey = (_send: () => void): TextInputProps['onKeyPress'] => undefined;
