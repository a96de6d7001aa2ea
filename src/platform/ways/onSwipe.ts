/** On phones the drawer feels the finger by itself. */
export const onSwipe = (_act: (to: 'left' | 'right') => void) => (): void => {};
