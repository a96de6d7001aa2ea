import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { formatDate } from '@/shared/basics/days';
import type { BookingAppointment } from '@/shared/bookings';
import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useToday } from '@/ui/loading/useToday';

import { addDays, monday } from '../format';
import { ErrorText, Muted, NameChoice } from '../kit';
import { AppointmentCard } from './AppointmentCard';
import { AppointmentList } from './AppointmentList';
import { HourGrid } from './HourGrid';
import { NextCard } from './NextCard';
import { WeekCard } from './WeekCard';
import { isShown, staffOf, visibleOf } from './week';

const VIEWS = ['Day', 'Week', 'List'] as const;

export function AppointmentsSection() {
  const today = useToday();
  const [view, setView] = useState<(typeof VIEWS)[number]>('Week');
  const [chosenStaff, setStaff] = useState('all');
  const [opened, setOpened] = useState<BookingAppointment | null>(null);

  const start = monday(today);
  const [from, to] = [start, addDays(start, 7)].map((date) => date.toISOString());
  const { data: week, error, reload } = useLoaded(['bookings', 'week', from], () => apiClient.bookingsWeek(from, to));
  const all = week?.appointments ?? [];
  /** The chosen appointment as it is by now. One that has been moved out of this week stays, and its card says where it is. */
  const chosen = all.find(({ id }) => id === opened?.id) ?? opened;
  const people = [['all', 'All'] as const, ...staffOf(all)];
  // The person who was chosen may be missing in a new week.
  const staffFilter = people.some(([id]) => id === chosenStaff) ? chosenStaff : 'all';
  const visible = visibleOf(all, staffFilter);
  const whose = staffFilter === 'all' ? 'All staff' : people.find(([id]) => id === staffFilter)?.[1];
  const days = view === 'Day' ? [today] : [0, 1, 2, 3, 4].map((day) => addDays(start, day));
  return (
    <>
      <Muted>
        Week of {formatDate(start, { month: 'long', day: 'numeric' })} · {whose}
      </Muted>
      <View role="group" aria-label="View" style={styles.row}>
        {VIEWS.map((name) => (
          <Chip key={name} label={name} selected={name === view} onPress={() => setView(name)} />
        ))}
      </View>
      {people.length > 2 && (
        <View role="group" aria-label="Staff" style={styles.row}>
          {people.map(([id, name]) => (
            <NameChoice key={id} name={name} isChosen={id === staffFilter} onChoose={() => setStaff(id)} />
          ))}
        </View>
      )}
      <ErrorText loadError={error} />
      {view === 'List' ? (
        <AppointmentList appointments={visible} onChoose={setOpened} />
      ) : (
        <HourGrid
          days={days}
          appointments={visible}
          blocked={week?.blocked.filter(isShown(staffFilter)) ?? []}
          onChoose={setOpened}
        />
      )}
      {week && visible.length === 0 && <Muted>No appointments this week. A public page adds them here.</Muted>}
      {week && <NextCard appointments={visible} onChoose={setOpened} />}
      <WeekCard week={week} />
      {chosen && (
        <AppointmentCard
          key={chosen.id}
          appointment={chosen}
          onSettled={() => {
            setOpened(null);
            return reload();
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
});
