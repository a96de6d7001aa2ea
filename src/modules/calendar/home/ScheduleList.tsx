import { Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { LongList } from '@/ui/lists/LongList';

import { useCalendarStore, useIsKnown } from '../calendar.store';
import { eventsBetween, startOf } from '../events';
import { formatDayHeading } from '../format';
import { rangeForView } from '../views';
import { UpCard } from './UpCard';

/** What comes up, day by day. */
export function ScheduleList({ onSelect }: { onSelect: (event: CalendarEvent) => void }) {
  const { muted } = useCalPalette();
  const anchor = useCalendarStore((s) => s.anchor);
  const now = useCalendarStore((s) => s.now);
  const isKnown = useIsKnown('schedule', anchor);
  const refreshing = useCalendarStore((s) => s.refreshing);
  const refresh = useCalendarStore((s) => s.refresh);
  const { from, to } = rangeForView('schedule', anchor);
  const events = eventsBetween(
    useCalendarStore((s) => s.events),
    new Date(from),
    new Date(to),
  );
  const headings = events.map((event) => formatDayHeading(startOf(event)));

  return (
    <LongList
      items={events}
      renderItem={(event, index) => (
        <View style={{ gap: spacing.sm, paddingHorizontal: spacing.lg, paddingBottom: spacing.sm }}>
          {headings[index] !== headings[index - 1] && (
            <View style={{ paddingTop: index > 0 ? spacing.md : 0 }}>
              <Kicker text={headings[index] ?? ''} />
            </View>
          )}
          <UpCard event={event} now={now} onPress={() => onSelect(event)} />
        </View>
      )}
      empty={
        isKnown ? (
          <View style={{ padding: spacing.xxxl }}>
            <Text style={{ ...typography.text, textAlign: 'center', color: muted }}>Nothing is coming up.</Text>
          </View>
        ) : null
      }
      endSpace={spacing.xxxl}
      refreshing={refreshing}
      onRefresh={refresh}
    />
  );
}
