import type { FocusEvent, ScrollView } from 'react-native';

/** On phones, fingers bring into view what they want. */
export const showFocused = (_event: FocusEvent, _scroller: ScrollView | null): void => {};
