import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { ScrollView, Text } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { Rsvp } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { confirm } from '@/ui/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { LoadingScreen } from '@/ui/LoadingScreen';
import { Screen } from '@/ui/Screen';
import { Tappable } from '@/ui/Tappable';
import { TopBar } from '@/ui/TopBar';
import { useAction } from '@/ui/useAction';
import { useBrandColor } from '@/ui/useBrandColor';
import { useLoaded } from '@/ui/useLoaded';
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
  const { data: event, error, reload } = useLoaded(['event', id], ask, 'Could not load event.');

  const answer = useAction(async (status: Rsvp['status']) => {
    await rsvp(id, { status });
    await reload();
  }, 'Could not update RSVP.');
  const remove = useAction(async () => {
    await removeEvent(id);
    navigation.goBack();
  }, 'Could not delete event.');

  if (!event || error) return <LoadingScreen title="Event" error={error} onRetry={reload} />;

  const isOrganizer = event.organizerId === userId;
  const mine = event.attendees.find((attendee) => attendee.userId === userId);
  const edit = () => navigation.navigate('EventEdit', { id });
  const duplicate = () => navigation.navigate('EventEdit', { duplicateOf: id });
  const askToRemove = async () => {
    if (await confirm({ title: 'Delete event?', message: event.title, action: 'Delete' })) remove.run();
  };

  return (
    <Screen>
      <TopBar title={event.title || 'Event'}>
        <IconButton icon={Pencil} label="Edit" color={brandColor} onPress={edit} />
      </TopBar>
      <ScrollView contentContainerStyle={styles.page}>
        <EventFacts event={event} />
        {mine && !isOrganizer && <AnswerButtons answer={mine.rsvp} disabled={answer.running} onAnswer={answer.run} />}
        <ErrorLine text={answer.error ?? remove.error} />
        <Button title="Duplicate" variant="ghost" color={brandColor} onPress={duplicate} />
        {isOrganizer && (
          <Tappable label="Delete event" disabled={remove.running} onPress={askToRemove} style={styles.remove}>
            <Icon icon={Trash2} color={palette.danger} size={18} />
            <Text style={styles.removeLabel}>Delete event</Text>
          </Tappable>
        )}
      </ScrollView>
    </Screen>
  );
}

const useStyles = paletteStyles((c) => ({
  page: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl },
  remove: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.sm, minHeight: 48 },
  removeLabel: { fontSize: 16, fontWeight: '600', color: c.danger },
}));
