import type { ScrollViewProps } from 'react-native';

/** Dragging a page closes the keyboard, which covers half of it. */
export const keyboardOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode'> = { keyboardDismissMode: 'on-drag' };
