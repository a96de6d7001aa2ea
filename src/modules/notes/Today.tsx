import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { dateFrom, formatDate, ownZone, startOfDay } from '@/shared/days';
import type { NotesToday } from '@/shared/notes';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/useAction';
import { useLoaded } from '@/ui/useLoaded';
import { useToday } from '@/ui/useToday';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';
import { localDate } from './sections';

type Event = NotesToday['events'][number];

/** A day without a time is the whole day. */
const clockOf = ({ startAt }: Event) =>
  startAt.includes('T') ? formatDate(dateFrom(startAt), { hour: 'numeric', minute: '2-digit' }) : 'All day';

/** The server does not know the phone's zone, and sends what may belong to the day. */
const isOn = (date: string) => (event: Event) =>
  startOfDay(dateFrom(event.startAt)).getTime() === dateFrom(date).getTime();

export function Today({ onOpen }: { onOpen: (id: string) => void }) {
  const { text } = useCalPalette();
  const date = localDate(useToday());
  const today = useLoaded(['notes', 'today', date], () => apiClient.notesToday(date), 'Could not load today.');
  const open = useAction(
    async () => onOpen((await apiClient.notesOpenToday(localDate(), ownZone())).id),
    'Could not save the daily note.',
  );
  const { note, noteText, events = [] } = today.data ?? {};
  const shown = events.filter(isOn(date));
  return (
    <NotesPage page="Today" loaded={today} error={open.error}>
      <SaveNote />
      <Heading text={date} />
      {noteText && <Paragraph>{noteText}</Paragraph>}
      {shown.map((event) => (
        <Text key={event.id} style={{ ...typography.body, color: text }}>
          {clockOf(event)} {event.title}
        </Text>
      ))}
      {today.data && shown.length === 0 && <Paragraph>No calendar events in this day that you can see.</Paragraph>}
      {note && <Row title={note.title || 'Untitled note'} onPress={() => onOpen(note.id)} />}
      {today.data && !note && <DarkButton title="Save a daily note" loading={open.running} onPress={open.run} />}
    </NotesPage>
  );
}
