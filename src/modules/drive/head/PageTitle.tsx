import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

type Props = {
  title: string;
  facts: string;
  /** Room for so many lines, so that nothing moves when the facts come. */
  lines?: number;
};

const LINE = 20;

export function PageTitle({ title, facts, lines = 1 }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.texts}>
      <Heading text={title} style={styles.title} />
      <Text style={[styles.facts, { minHeight: lines * LINE }]}>{facts}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  texts: { flexShrink: 1, gap: 2 },
  title: { fontSize: 28, lineHeight: 34, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  facts: { ...typography.detail, lineHeight: LINE, color: c.text2 },
}));
