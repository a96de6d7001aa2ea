import type { View } from 'react-native';

/** On phones, what lay in front before is in front again. */
export const useFocusBack = (): void => {};

export const keysBeginHere = (_isHere: boolean): object => ({});

export const keysBeginIn = (_content: View | null): void => {};
