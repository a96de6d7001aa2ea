import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { choicesKeys } from '@/platform/keys/arrowKeys';
import { spacing } from '@/theme/tokens';

type Props = {
  /** The name of the choice for screen readers: "Stage", "Status of Ada Byron". Arrow keys go through it. */
  label?: string;
  children: ReactNode;
};

/** A few chips, buttons or badges, in as many lines as they need. Without any, it takes no room. */
export const SideBySide = ({ label, children }: Props) =>
  Children.toArray(children).length > 0 && (
    <View role={label ? 'group' : undefined} aria-label={label} {...(label && choicesKeys(1))} style={styles.row}>
      {children}
    </View>
  );

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
});
