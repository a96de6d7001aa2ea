import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { Rsvp } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { confirm } from '@/ui/dialogs/dialogs';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { together, useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

import { useCalendarStore } from '../calendar.store';
import type { CalendarScreenProps } from '../routes';
import { AnswerButtons } from './AnswerButtons';
import { EventFacts } from './EventFacts';

export function EventDetailScreen({ route, navigation }: CalendarScreenProps<'EventDetail'>) {
  const { id } = route.params;
  const styles = useStyles();
  const palette = useCalPalette();
  const brandColor = useBrandColor();
  const userId = useAuthStore((s) => s.user?.id);
  const rsvp = useCalendarStore((s) => s.rsvp);
  const removeEvent = useCalendarStore((s) => s.remove);
  const ask = () => apiClient.getCalendarEvent(id);
  const loaded = useLoaded(['calendar', 'event', id], ask, 'Could not load event.');
  const { data: event, error, reload } = loaded;

  const answer = useAction(async (status: Rsvp['status']) => {
    if (event) await rsvp(event, { status });
    await reload();
  }, 'Could not update RSVP.');
  const remove = useAction(async () => {
    if (event) await removeEvent(event);
    navigation.goBack();
  }, 'Could not delete event.');

  if (!event || error) return <Page title="Event" loaded={loaded} />;

  const isOrganizer = event.organizerId === userId;
  const mine = event.attendees.find((attendee) => attendee.userId === userId);
  const edit = () => navigation.navigate('EventEdit', { id });
  const duplicate = () => navigation.navigate('EventEdit', { duplicateOf: id });
  const askToRemove = async () => {
    if (await confirm({ title: 'Delete event?', message: event.title, action: 'Delete' })) remove.run();
  };

  return (
    <Page
      title={event.title || 'Event'}
      error={together(answer, remove).error}
      right={isOrganizer && <IconButton icon={Pencil} label="Edit" color={brandColor} onPress={edit} />}
    >
      <EventFacts event={event} />
      {mine && !isOrganizer && <AnswerButtons answer={mine.rsvp} disabled={answer.running} onAnswer={answer.run} />}
      <Button title="Duplicate" variant="ghost" color={brandColor} onPress={duplicate} />
      {isOrganizer && (
        <Tappable label="Delete event" disabled={remove.running} onPress={askToRemove} style={styles.remove}>
          <Icon icon={Trash2} color={palette.tones.bad.fg} size={18} />
          <Text style={styles.removeLabel}>Delete event</Text>
        </Tappable>
      )}
    </Page>
  );
}

const useStyles = paletteStyles((c) => ({
  remove: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.sm, minHeight: 48 },
  removeLabel: { ...typography.name, color: c.tones.bad.fg },
}));
