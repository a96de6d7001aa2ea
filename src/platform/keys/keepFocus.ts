import type { ViewProps } from 'react-native';

/** On a phone, a tap beside a field leaves the keyboard where it is. */
export const keepsFocus: ViewProps = {};
