import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

type Props = { title: string; text: string; children?: ReactNode };

/** A remark in a dashed frame, and what can be done about it. */
export function Remark({ title, text, children }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.frame}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: {
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  title: { ...typography.text, fontWeight: '700', color: c.text },
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
