import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { Text, View } from 'react-native';

import type { KeyResult } from '@/shared/goals';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { clampPct, falling, num } from './progress';

export function KeyResultRow({ result, accent }: { result: KeyResult; accent: string }) {
  const styles = useStyles();
  const { title, currentValue, targetValue, progress } = result;
  const falls = falling(result);
  const percent = clampPct(progress);
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <Icon icon={falls ? ArrowDown : ArrowUp} color={accent} size={16} />
      </View>
      <View style={styles.texts}>
        <View style={[styles.line, styles.head]}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.value}>
            <Text style={styles.current}>{num(currentValue)}</Text> / {num(targetValue)}
          </Text>
        </View>
        <View style={styles.line}>
          <View style={styles.track}>
            <View style={[styles.done, { width: `${percent}%`, backgroundColor: accent }]} />
          </View>
          <Text style={styles.note}>{percent}%</Text>
        </View>
        <Text style={styles.note}>
          {falls ? 'Falling to' : 'Climbing to'} {num(targetValue)}
        </Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.md },
  icon: { alignSelf: 'flex-start', padding: spacing.sm, borderRadius: 8, backgroundColor: c.sel },
  texts: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  // Long numbers go into the next line.
  head: { flexWrap: 'wrap' },
  title: {
    ...typography.text,
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 120,
    fontWeight: '700',
    color: c.text,
  },
  value: { ...typography.note, fontFamily: MONOSPACE, color: c.muted },
  current: { fontWeight: '700', color: c.text },
  track: { flex: 1, height: 7, borderRadius: 4, overflow: 'hidden', backgroundColor: c.line2 },
  done: { height: 7, borderRadius: 4 },
  note: { ...typography.note, color: c.muted },
}));
