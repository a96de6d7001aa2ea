import { useState } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Toggle } from '@/ui/forms/Toggle';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { allDayPhrase, durationPhrase, formatClock, formatDayHeading } from '../format';
import { type DraftProps, spanOf } from './draft';
import { type PickerKind, PickerSheet } from './PickerSheet';

export function WhenCard({ draft, change }: DraftProps) {
  const styles = useStyles();
  const [picker, setPicker] = useState<PickerKind | null>(null);
  const { allDay, day } = draft;
  const { start, end } = spanOf(draft);
  return (
    <Panel>
      <View style={styles.row}>
        <Heading text="When" style={styles.heading} />
        <Text aria-hidden style={styles.allDay}>
          All day
        </Text>
        <Toggle label="All day" value={allDay} onChange={(on) => change({ allDay: on })} />
      </View>
      <PickerField
        label="Date"
        value={`${formatDayHeading(day)} ${day.getFullYear()}`}
        onPress={() => setPicker('date')}
      />
      {!allDay && (
        <View style={styles.row}>
          <PickerField label="Starts" value={formatClock(start)} onPress={() => setPicker('start')} />
          <PickerField label="Ends" value={formatClock(end)} onPress={() => setPicker('end')} />
        </View>
      )}
      <Text style={styles.duration}>{allDay ? allDayPhrase(start, end) : durationPhrase(start, end)}</Text>
      {picker && (
        <PickerSheet
          kind={picker}
          day={day}
          time={picker === 'end' ? end : start}
          onClose={() => setPicker(null)}
          onDay={(picked) => change({ day: picked })}
          onTime={(time) => change(picker === 'end' ? { endTime: time } : { startTime: time })}
        />
      )}
    </Panel>
  );
}

function PickerField({ label, value, onPress }: { label: string; value: string; onPress: () => void }) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <View aria-hidden>
        <Kicker text={label} />
      </View>
      <Tappable label={`${label} ${value}`} onPress={onPress} style={styles.input}>
        <Text style={styles.value}>{value}</Text>
      </Tappable>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  heading: { flex: 1, fontSize: 17, fontWeight: '700', color: c.text },
  allDay: { ...typography.text, color: c.text2 },
  field: { flexGrow: 1, gap: spacing.sm },
  input: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.input,
  },
  value: { ...typography.body, fontVariant: ['tabular-nums'], color: c.text },
  duration: { ...typography.note, color: c.muted },
}));
