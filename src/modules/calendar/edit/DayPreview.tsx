import { StyleSheet, Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

import { DashedNote } from '../DashedNote';
import { sameDay } from '../dates';
import { eventsOnDay, startOf } from '../events';
import { formatDuration, formatFullDay, formatLongWeekday, hourLabel } from '../format';
import { hourWindow } from '../timeGrid';
import { type Draft, requestOf, spanOf } from './draft';

type Props = {
  draft: Draft;
  /** What the day holds, once that is known. */
  events?: CalendarEvent[];
  /** The event that is being changed. */
  selfId?: string;
};

/** The day of the event in the editor, hour by hour, with what else is planned. */
export function DayPreview({ draft, events, selfId }: Props) {
  const styles = useStyles();
  const { day, title, allDay, meetOn } = draft;
  const span = spanOf(draft);
  const others = eventsOnDay(events ?? [], day).filter(({ id, status }) => id !== selfId && status !== 'cancelled');
  const timed = others.filter((event) => !event.allDay && sameDay(startOf(event), day));
  const { start, end } = hourWindow([requestOf(draft, null), ...timed]);
  const heading = formatFullDay(day);

  return (
    <View accessibilityLabel={`${heading} at a glance`} style={styles.preview}>
      <Panel>
        <Kicker text={heading} />
        <View style={styles.hours}>
          {Array.from({ length: end - start }, (_, row) => start + row).map((hour) => {
            const isDraft = !allDay && span.start.getHours() === hour;
            const other = timed.find((event) => startOf(event).getHours() === hour);
            return (
              <View key={hour} aria-hidden={!isDraft && !other} style={styles.hour}>
                <Text style={styles.label}>{hourLabel(hour)}</Text>
                {(isDraft || other) && (
                  <Text numberOfLines={1} style={[styles.event, isDraft && styles.draft]}>
                    {isDraft
                      ? `${title.trim() || 'New event'} · ${formatDuration(span.start, span.end)}`
                      : other?.title}
                  </Text>
                )}
              </View>
            );
          })}
        </View>
        {events && others.length === 0 && (
          <Text style={styles.free}>The rest of {formatLongWeekday(day)} is free.</Text>
        )}
      </Panel>
      {meetOn && (
        <DashedNote text="Scheduled from Meet. The call link travels with the event, so it shows in Calendar and in Meet." />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  preview: { gap: spacing.md },
  hours: { gap: spacing.xs },
  hour: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  label: { width: 52, ...typography.caption, color: c.muted },
  event: {
    flex: 1,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: c.line2,
    overflow: 'hidden',
    ...typography.note,
    lineHeight: 18,
    color: c.text,
    backgroundColor: c.raised,
  },
  draft: { borderColor: 'transparent', fontWeight: '700', color: c.onAccent, backgroundColor: c.accent },
  free: { ...typography.detail, color: c.muted },
}));
