import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { addDays, dateFrom, formatDate, ownZone } from '@/shared/basics/days';
import type { NotesToday } from '@/shared/notes';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useToday } from '@/ui/loading/useToday';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';
import { localDate } from './sections';

type Event = NotesToday['events'][number];

const clock = (date: Date) => formatDate(date, { hour: 'numeric', minute: '2-digit' });

/**
 * The time of an event on a day, and nothing where it is on another: the server does not know the phone's zone, and
 * sends what may belong to the day. An event without a time takes the whole of it.
 */
function timeOn(date: string, { startAt, endAt }: Omit<Event, 'id' | 'title'>): string | undefined {
  if (!startAt.includes('T')) return 'All day';
  const [day, start, end] = [dateFrom(date), dateFrom(startAt), dateFrom(endAt)];
  const next = addDays(day, 1);
  if (start >= next || (start < day && end <= day)) return;
  if (start >= day) return clock(start);
  return end < next ? `until ${clock(end)}` : 'All day';
}

export function Today({ onOpen }: { onOpen: (id: string) => void }) {
  const { text } = useCalPalette();
  const date = localDate(useToday());
  const today = useLoaded(['notes', 'today', date], () => apiClient.notesToday(date), 'Could not load today.');
  const open = useAction(
    async () => onOpen((await apiClient.notesOpenToday(localDate(), ownZone())).id),
    'Could not save the daily note.',
  );
  const { note, noteText, events = [] } = today.data ?? {};
  const shown = events.map((event) => ({ ...event, time: timeOn(date, event) })).filter(({ time }) => time);
  return (
    <NotesPage page="Today" loaded={today} error={open.error}>
      <SaveNote />
      <Heading text={date} />
      {noteText && <Paragraph>{noteText}</Paragraph>}
      {shown.map((event) => (
        <Text key={event.id} style={{ ...typography.body, color: text }}>
          {event.time} {event.title}
        </Text>
      ))}
      {today.data && shown.length === 0 && <Paragraph>No calendar events in this day that you can see.</Paragraph>}
      {note && <Row title={note.title || 'Untitled note'} onPress={() => onOpen(note.id)} />}
      {today.data && !note && <DarkButton title="Save a daily note" loading={open.running} onPress={open.run} />}
    </NotesPage>
  );
}
