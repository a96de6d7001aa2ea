import type { TextInputProps } from 'react-native';

/** Puts the focus into a field that people find ready to write in. */
export const useAutoFocus = (autoFocus?: boolean): Pick<TextInputProps, 'autoFocus'> => ({ autoFocus });
