import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { choicesKeys } from '@/platform/keys/arrowKeys';
import { spacing } from '@/theme/tokens';

type Props = {
  /** The name of the choice for screen readers: "Stage", "Status of Ada Byron". Arrow keys go through it. */
  label?: string;
  /** Whether they share the whole width, as the buttons under a card do. */
  wide?: boolean;
  children: ReactNode;
};

/** A few chips, buttons or badges, in as many lines as they need. Without any, it takes no room. */
export function SideBySide({ label, wide, children }: Props) {
  const parts = Children.toArray(children);
  return (
    parts.length > 0 && (
      <View role={label ? 'group' : undefined} aria-label={label} {...(label && choicesKeys(1))} style={styles.row}>
        {wide ? Children.map(parts, (part) => <View style={styles.wide}>{part}</View>) : children}
      </View>
    )
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  wide: { flexGrow: 1, maxWidth: '100%' },
});
