import { useNavigation } from '@react-navigation/native';
import MapPin from 'lucide-react-native/icons/map-pin';
import Video from 'lucide-react-native/icons/video';
import { Linking, Text, View } from 'react-native';

import { formatDate } from '@/shared/basics/days';
import type { CalendarEvent } from '@/shared/calendar';
import { meetingCodeIn } from '@/shared/meet';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

import { startOf } from '../events';
import { formatTimeRange } from '../format';
import { IconLine } from '../IconLine';

/** Whether a link is one of the web. Links come from other people, and no others are opened. */
const isWebLink = (link: string | null): link is string => /^https?:\/\//i.test(link ?? '');

/** All that the server knows of an event. */
export function EventFacts({ event }: { event: CalendarEvent }) {
  const styles = useStyles();
  const palette = useCalPalette();
  const brandColor = useBrandColor();
  const suite = useNavigation();
  const join = (link: string) => {
    const roomIdOrCode = meetingCodeIn(link);
    if (!roomIdOrCode) return Linking.openURL(link);
    const params = { roomIdOrCode, title, from: 'home' as const };
    suite.navigate('meet', { screen: 'MeetLobby', params, initial: false });
  };
  const { title, color, location, meetingLink, description, organizerName, attendees } = event;
  return (
    <>
      <View style={[styles.bar, { backgroundColor: color || brandColor }]} />
      <Heading text={title} style={styles.title} />
      <View>
        <Text style={styles.time}>{formatTimeRange(event)}</Text>
        <Text style={styles.time}>{formatDate(startOf(event), { dateStyle: 'full' })}</Text>
      </View>
      {location && <IconLine icon={MapPin} text={location} color={palette.text2} />}
      {isWebLink(meetingLink) && (
        <Tappable label="Join video meeting" role="link" onPress={() => join(meetingLink)} style={styles.link}>
          <IconLine icon={Video} text="Join video meeting" color={brandColor} />
        </Tappable>
      )}
      {description && <Section title="Description" lines={[description]} />}
      <Section title="Organizer" lines={[organizerName]} />
      {attendees.length > 0 && (
        <Section
          title={`Attendees (${attendees.length})`}
          lines={attendees.map(
            ({ name, email, rsvp, organizer }) => `${name || email} · ${rsvp}${organizer ? ' · host' : ''}`,
          )}
        />
      )}
    </>
  );
}

function Section({ title, lines }: { title: string; lines: string[] }) {
  const styles = useStyles();
  return (
    <Panel>
      <Kicker text={title} />
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  bar: { height: 4, borderRadius: 2 },
  title: { fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  time: { ...typography.body, lineHeight: 24, color: c.text2 },
  link: { justifyContent: 'center', minHeight: 44 },
  line: { ...typography.text, lineHeight: 22, color: c.text },
}));
