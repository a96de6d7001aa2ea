import type { Ref } from 'react';
import type { View } from 'react-native';

/** What a screen reader says after the label of a control. */
export const useDescribed = (description: string | undefined, ref?: Ref<View>): object => ({
  ref,
  ...(description !== undefined && { accessibilityValue: { text: description || undefined } }),
});
