import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

/** A card of the event's page. */
export function EventSection({ title, lines }: { title: string; lines: string[] }) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <Kicker text={title} />
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.sm,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  line: { fontSize: 15, lineHeight: 22, color: c.text },
}));
