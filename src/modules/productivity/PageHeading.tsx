import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

/** What a page is about, in large letters. */
export function PageHeading({ kicker, title, line }: { kicker?: string; title: string; line: string }) {
  const styles = useStyles();
  return (
    <View style={styles.head}>
      {kicker && <Kicker text={kicker} letterSpacing={0.6} />}
      <Text role="heading" aria-level={2} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.line}>{line}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.xs },
  title: { ...typography.display, color: c.text },
  line: { ...typography.text, lineHeight: 22, color: c.text2 },
}));
