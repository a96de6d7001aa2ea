import { Text, View } from 'react-native';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

type Props = { name: string; facts: string; lines?: number; big?: boolean };

/** Files often differ at the end of their names: "Offer for Lum… (2).docx". */
const halves = (name: string) => {
  const [, start = name, end = ''] = name.match(/^(.{12,}\S)(\S.{9,})$/) ?? [];
  return { start, end };
};

/** A name over what else is to know. */
export function NodeTexts({ name, facts, lines = 1, big = false }: Props) {
  const styles = useStyles();
  const { start, end } = halves(name);
  return (
    <View style={styles.texts}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.name, big && styles.big, styles.start]}>
          {start}
        </Text>
        <Text numberOfLines={1} style={[styles.name, big && styles.big]}>
          {end}
        </Text>
      </View>
      <Text numberOfLines={lines} style={styles.facts}>
        {facts}
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  texts: { flexGrow: 1, flexShrink: 1, gap: 2, minWidth: 0 },
  line: { flexDirection: 'row' },
  start: { flexShrink: 1 },
  name: { flexShrink: 0, ...typography.body, fontWeight: '700', color: c.text },
  big: { fontSize: 18 },
  facts: { ...typography.note, lineHeight: 18, color: c.muted },
}));
