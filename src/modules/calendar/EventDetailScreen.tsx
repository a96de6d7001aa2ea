import MapPin from 'lucide-react-native/icons/map-pin';
import Pencil from 'lucide-react-native/icons/pencil';
import Video from 'lucide-react-native/icons/video';
import { Linking, ScrollView, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { Rsvp } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { confirm } from '@/ui/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { IconButton } from '@/ui/IconButton';
import { LoadingScreen } from '@/ui/LoadingScreen';
import { Screen } from '@/ui/Screen';
import { Tappable } from '@/ui/Tappable';
import { TopBar } from '@/ui/TopBar';
import { useAction } from '@/ui/useAction';
import { useBrandColor } from '@/ui/useBrandColor';
import { useLoaded } from '@/ui/useLoaded';

import { AnswerButtons } from './AnswerButtons';
import { useCalendarStore } from './calendar.store';
import { EventSection } from './EventSection';
import { startOf } from './events';
import { formatTimeRange } from './format';
import { IconLine } from './IconLine';
import type { CalendarScreenProps } from './routes';

/** Links come from other people; only those of the web are opened. */
const isWebLink = (link: string | null): link is string => /^https?:\/\//i.test(link ?? '');

export function EventDetailScreen({ route, navigation }: CalendarScreenProps<'EventDetail'>) {
  const { id } = route.params;
  const styles = useStyles();
  const palette = useCalPalette();
  const brandColor = useBrandColor();
  const userId = useAuthStore((s) => s.user?.id);
  const rsvp = useCalendarStore((s) => s.rsvp);
  const removeEvent = useCalendarStore((s) => s.remove);
  const {
    data: event,
    error,
    reload,
  } = useLoaded(['event', id], () => apiClient.getCalendarEvent(id), 'Could not load event.');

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
  const { meetingLink } = event;
  const askToRemove = async () => {
    if (await confirm({ title: 'Delete event?', message: event.title, action: 'Delete' })) remove.run();
  };

  return (
    <Screen>
      <TopBar title={event.title || 'Event'}>
        <IconButton
          icon={Pencil}
          label="Edit"
          color={brandColor}
          onPress={() => navigation.navigate('EventEdit', { id })}
        />
      </TopBar>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={[styles.bar, { backgroundColor: event.color || brandColor }]} />
        <Text role="heading" style={styles.title}>
          {event.title}
        </Text>
        <View>
          <Text style={styles.time}>{formatTimeRange(event)}</Text>
          <Text style={styles.time}>{startOf(event).toLocaleDateString([], { dateStyle: 'full' })}</Text>
        </View>
        {event.location && <IconLine icon={MapPin} text={event.location} color={palette.text2} />}
        {isWebLink(meetingLink) && (
          <Tappable
            label="Join video meeting"
            role="link"
            onPress={() => Linking.openURL(meetingLink)}
            style={styles.link}
          >
            <IconLine icon={Video} text="Join video meeting" color={brandColor} />
          </Tappable>
        )}
        {event.description && <EventSection title="Description" lines={[event.description]} />}
        <EventSection title="Organizer" lines={[event.organizerName]} />
        {event.attendees.length > 0 && (
          <EventSection
            title={`Attendees (${event.attendees.length})`}
            lines={event.attendees.map(
              ({ name, email, rsvp: reply, organizer }) => `${name || email} · ${reply}${organizer ? ' · host' : ''}`,
            )}
          />
        )}
        {mine && !isOrganizer && <AnswerButtons answer={mine.rsvp} disabled={answer.running} onAnswer={answer.run} />}
        <ErrorLine text={answer.error ?? remove.error} />
        <Button
          title="Duplicate"
          variant="ghost"
          color={brandColor}
          onPress={() => navigation.navigate('EventEdit', { duplicateOf: id })}
        />
        {isOrganizer && (
          <Button
            title="Delete event"
            variant="ghost"
            color={palette.danger}
            loading={remove.running}
            onPress={askToRemove}
          />
        )}
      </ScrollView>
    </Screen>
  );
}

const useStyles = paletteStyles((c) => ({
  page: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl },
  bar: { height: 4, borderRadius: 2 },
  title: { fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  time: { fontSize: 16, lineHeight: 24, color: c.text2 },
  link: { justifyContent: 'center', minHeight: 44 },
}));
