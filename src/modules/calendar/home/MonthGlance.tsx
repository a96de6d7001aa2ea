import { Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { LinkInText } from '@/ui/LinkInText';
import { Panel } from '@/ui/Panel';

import { useIsKnown } from '../calendar.store';
import { DashedNote } from '../DashedNote';
import { inMonth, startOf } from '../events';
import { formatMonthName } from '../format';
import { ComingUp } from './ComingUp';
import { monthStretch } from './monthStretch';

type Props = {
  anchor: Date;
  events: CalendarEvent[];
  now: Date;
  onPress: (event: CalendarEvent) => void;
  onCreate: (date: Date) => void;
};

/** A month in two figures, what comes next, and when it is free. */
export function MonthGlance({ anchor, events, now, onPress, onCreate }: Props) {
  const styles = useStyles();
  const ofMonth = events.filter((event) => inMonth(event, anchor));
  const begun = ofMonth.filter((event) => startOf(event) <= now).length;
  const isKnown = useIsKnown('month', anchor);
  const stretch = isKnown && monthStretch(anchor, events, now);
  return (
    <>
      <Panel>
        <Kicker text={`${formatMonthName(anchor)} so far`} />
        <View style={styles.figures}>
          <Figure value={isKnown ? begun : '—'} label="events" />
          <Figure value={isKnown ? ofMonth.length - begun : '—'} label="still to come" />
        </View>
      </Panel>
      <ComingUp title="Up next" events={events} now={now} onPress={onPress} />
      {stretch && (
        <DashedNote text={`${stretch.label} `}>
          <LinkInText title="Add an event" style={styles.link} onPress={() => onCreate(stretch.date)} />
        </DashedNote>
      )}
    </>
  );
}

function Figure({ value, label }: { value: number | string; label: string }) {
  const styles = useStyles();
  return (
    <View style={styles.figure}>
      <Text style={styles.value}>{value}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  figures: { flexDirection: 'row' },
  figure: { flex: 1 },
  value: { fontSize: 34, fontWeight: '700', fontVariant: ['tabular-nums'], color: c.text },
  label: { ...typography.detail, color: c.text2 },
  link: { fontWeight: '700', color: c.link },
}));
