import { Text, View } from 'react-native';

import type { FormResponse } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useToday } from '@/ui/loading/useToday';
import { Panel } from '@/ui/Panel';
import { useWordRoom } from '@/ui/useWordRoom';

import { barHeight, lastDays } from './days';

export function DayBars({ responses }: { responses: FormResponse[] }) {
  const today = useToday();
  const styles = useStyles();
  const room = useWordRoom(28);
  const days = lastDays(responses, today);
  const counts = days.map(({ count }) => count);
  return (
    <Panel>
      <Heading text="Responses per day" />
      <View style={styles.days}>
        {days.map(({ key, label, count }) => (
          <View key={key} style={[styles.day, room]}>
            <Text style={styles.text}>{count}</Text>
            <View style={[styles.bar, { height: barHeight(count, counts) }]} />
            <Text style={styles.text}>{label}</Text>
          </View>
        ))}
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  days: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: spacing.xs },
  day: { alignItems: 'center', gap: spacing.xs },
  bar: { alignSelf: 'stretch', borderRadius: 4, backgroundColor: c.accent },
  text: { ...typography.caption, color: c.text2 },
}));
