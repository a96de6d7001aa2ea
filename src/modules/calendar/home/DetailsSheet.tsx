import { ScrollView, StyleSheet, Text } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';

import { useCalendarStore } from '../calendar.store';
import { ComingUp } from './ComingUp';
import { EventDetailCard } from './EventDetailCard';
import { MonthGlance } from './MonthGlance';

type Props = {
  selected?: CalendarEvent;
  onSelect: (event: CalendarEvent) => void;
  onOpen: (event: CalendarEvent) => void;
  onEdit: (event: CalendarEvent) => void;
  onDuplicate: (event: CalendarEvent) => void;
  onCreate: (date: Date) => void;
};

/** The sheet over the days: the chosen event and what comes next, or in the month view the month at a glance. */
export function DetailsSheet({ selected, onSelect, onOpen, onEdit, onDuplicate, onCreate }: Props) {
  const styles = useStyles();
  const userId = useAuthStore((s) => s.user?.id);
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const events = useCalendarStore((s) => s.events);
  const now = useCalendarStore((s) => s.now);
  return (
    // A newly chosen event stands at the top, so the sheet begins there again.
    <ScrollView key={selected?.id} style={styles.sheet} contentContainerStyle={styles.content}>
      {selected && (
        <EventDetailCard
          event={selected}
          now={now}
          canEdit={selected.organizerId === userId}
          onOpen={() => onOpen(selected)}
          onEdit={() => onEdit(selected)}
          onDuplicate={() => onDuplicate(selected)}
        />
      )}
      {mode === 'month' ? (
        <MonthGlance anchor={anchor} events={events} now={now} onPress={onSelect} onCreate={onCreate} />
      ) : (
        <>
          {!selected && (
            <Panel>
              <Text style={styles.hint}>Select an event to see the details.</Text>
            </Panel>
          )}
          <ComingUp events={events} now={now} skipId={selected?.id} onPress={onSelect} />
        </>
      )}
    </ScrollView>
  );
}

const useStyles = paletteStyles((c) => ({
  sheet: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  content: { gap: spacing.xl, padding: spacing.lg, paddingBottom: spacing.xxxl },
  hint: { ...typography.text, color: c.muted },
}));
