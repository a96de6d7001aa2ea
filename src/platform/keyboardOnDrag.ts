import type { ScrollViewProps } from 'react-native';

/** Dragging a page puts the keyboard away, which covers half of it. */
export const keyboardOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode'> = { keyboardDismissMode: 'on-drag' };
