import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';

type Props = { kicker?: string; title: string; lede?: string };

/** A blank that keeps the line of a text which is not known yet, so that nothing below it moves. */
const NOT_YET = '\u00a0';

/** The head of a page: its name, and what it is for. */
export function PageTitle({ kicker, title, lede }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.head}>
      {kicker && <Kicker text={kicker} letterSpacing={0.6} />}
      <Heading text={title} style={styles.title} />
      {lede !== undefined && <Text style={styles.lede}>{lede || NOT_YET}</Text>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.xs },
  title: { ...typography.display, color: c.text },
  lede: { ...typography.subtitle, color: c.text2 },
}));
