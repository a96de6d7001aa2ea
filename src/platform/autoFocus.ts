import type { TextInputProps } from 'react-native';

/** For a field that people find ready to write in. */
export const useAutoFocus = (autoFocus?: boolean): Pick<TextInputProps, 'autoFocus'> => ({ autoFocus });
