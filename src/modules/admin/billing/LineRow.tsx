/*
 * Draws a coloured dot, a title with an optional detail under it, and an optional amount at the
 * right.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

type Props = { dot: string; title: string; detail?: string; amount?: string };

/** A line of the estimate. */
export function LineRow({ dot, title, detail, amount }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: dot }]} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        {detail ? <Text style={styles.detail}>{detail}</Text> : null}
      </View>
      {amount && <Text style={styles.amount}>{amount}</Text>}
    </View>
  );
}

/**
 * The dot's top margin of 6 plus half its height of 8 makes 10, half the title's line height of
 * 20, so it sits level with the first line. Change these sizes together.
 */
const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.sm },
  dot: { width: 8, height: 8, marginTop: 6, borderRadius: 4 },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.detail, lineHeight: 20, color: c.text },
  detail: { ...typography.caption, lineHeight: 17, color: c.muted },
  amount: { ...typography.detail, lineHeight: 20, fontWeight: '700', fontVariant: ['tabular-nums'], color: c.text },
}));
