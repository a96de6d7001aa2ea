import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { choicesKeys } from '@/platform/arrowKeys';
import { spacing } from '@/theme/tokens';

type Props = {
  /** What the chips choose, for those who hear the screen: "Stage", "Status of Ada Byron". Arrow keys go through them. */
  label?: string;
  children: ReactNode;
};

/** Chips side by side, in as many lines as they need. */
export const ChipRow = ({ label, children }: Props) => (
  <View role={label ? 'group' : undefined} aria-label={label} {...(label && choicesKeys(1))} style={styles.chips}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
