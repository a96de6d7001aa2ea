import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

type Props = { name: string; facts: string; lines?: number; big?: boolean };

/** A name over further facts. */
export function NodeTexts({ name, facts, lines = 1, big = false }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.texts}>
      {/* Files often differ at the end of their names: "Offer for Lum… (2).docx". */}
      <Text numberOfLines={1} ellipsizeMode="middle" style={[styles.name, big && styles.big]}>
        {name}
      </Text>
      <Text numberOfLines={lines} style={styles.facts}>
        {facts}
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  texts: { flexGrow: 1, flexShrink: 1, gap: 2 },
  name: { ...typography.body, fontWeight: '700', color: c.text },
  big: { fontSize: 18 },
  facts: { ...typography.note, lineHeight: 18, color: c.muted },
}));
