import Circle from 'lucide-react-native/icons/circle';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import MessageSquare from 'lucide-react-native/icons/message-square';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import { initial } from '@/shared/directory';
import type { MeetRoom } from '@/shared/meet';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, HUES, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { PersonRow } from '@/ui/lists/PersonRow';
import { Pill } from '@/ui/Pill';

import { IconText } from '../IconText';

/** What hosts can do once the meeting runs. */
const LOBBY_HOST_TOOLS = [
  { title: 'Meeting chat', body: 'Messages for everyone in the call.', icon: MessageSquare, tint: HUES.blue },
  { title: 'Attendance', body: 'Who joined and when.', icon: Users, tint: HUES.green },
  {
    title: 'Breakout rooms',
    body: 'Split into smaller groups and bring them back.',
    icon: LayoutGrid,
    tint: GOLD,
  },
  { title: 'Recording', body: 'Saved to Recordings when you stop.', icon: Circle, tint: HUES.red },
];

const avatarOf = (name: string) => <Avatar letters={initial(name)} background={GOLD} color={ON_GOLD} />;

export function LobbyDetails({ room }: { room: MeetRoom }) {
  const styles = useStyles();
  const { text2 } = useCalPalette();
  const isHost = useAuthStore((s) => s.user?.id === room.hostUserId);
  return (
    <>
      <Kicker text="People" />
      <View style={styles.people}>
        <PersonRow name={room.hostName} detail={isHost ? 'Host · you' : 'Host'} avatar={avatarOf(room.hostName)}>
          <Pill text="Host" />
        </PersonRow>
        {room.waiting.map(({ userId, displayName }) => (
          <PersonRow key={userId} name={displayName} avatar={avatarOf(displayName)} />
        ))}
      </View>
      {room.waiting.length === 0 && <Text style={styles.text}>Nobody else has joined.</Text>}
      <View>
        <Kicker text="Host tools" />
        <Text style={styles.text}>Ready once the meeting starts</Text>
      </View>
      {LOBBY_HOST_TOOLS.map(({ title, body, icon, tint }) => (
        <View key={title} style={styles.tool}>
          <View style={[styles.icon, { backgroundColor: `${tint}29` }]}>
            <Icon icon={icon} color={tint} />
          </View>
          <View style={styles.texts}>
            <Text style={styles.title}>{title}</Text>
            <Text style={styles.text}>{body}</Text>
          </View>
        </View>
      ))}
      <View style={styles.note}>
        <IconText icon={ShieldCheck} text="Everyone joins with their own join token." color={text2} />
      </View>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  // The rows reach the edges of the page, as in every list of people.
  people: { marginHorizontal: -spacing.lg, marginVertical: -spacing.sm },
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
  tool: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  icon: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44, borderRadius: 12 },
  texts: { flex: 1 },
  title: { ...typography.text, lineHeight: 22, fontWeight: '600', color: c.text },
  note: { marginTop: 'auto', padding: spacing.md, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
}));
