/*
 * Holds the smaller parts that the room screen places around its messages: the head, the remarks
 * for a lonely or closed channel, the pin banner and the news line. They read what they need from
 * the chat store by space id or get it as props, and none depends on another. The news line has
 * one row for three kinds of news, so it ranks them: missing messages first, then typing, then who
 * came or left.
 */
import { useNavigation } from '@react-navigation/native';
import Pin from 'lucide-react-native/icons/pin';
import { Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useFontScale } from '@/platform/useFontScale';
import { firstNames } from '@/shared/basics/lists';
import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useSettled } from '@/ui/loading/useSettled';
import { QuietButton } from '@/ui/QuietButton';

import { notifyLabel } from '../format';
import { openMeetHome } from '../kit';
import { Remark } from '../Remark';
import { useChatStore } from '../store/chat.store';
import { EMPTY_PINS, EMPTY_TYPING } from '../store/state';
import { useMembersById } from '../useDirectory';
import { useNotifyLevel } from '../useNotifyLevel';

/**
 * Any kind other than the two direct ones is described as a channel. A private one with 1 member,
 * a blank topic and the description "Notes" gives "Private · 1 member · Notes".
 */
function describeSpace(space: ChatSpace) {
  if (space.kind === 'group_dm') return 'Group';
  if (space.kind === 'dm') return 'Direct message';
  const { visibility, memberCount, topic, description } = space;
  const members = `${memberCount} ${memberCount === 1 ? 'member' : 'members'}`;
  // A topic of nothing but spaces counts as missing and gives way to the description. If that is
  // blank or missing too, the filter below drops the part along with its separator.
  const about = (topic?.trim() ? topic : description)?.trim();
  return [visibility === 'private' ? 'Private' : 'Public', members, about].filter(Boolean).join(' · ');
}

/**
 * Works before the space is known: the text stays empty and the notification button is left out,
 * while "Meet" can already be pressed. The text's basis grows with the font, from 56 at scale 1 to
 * 84 at 1.5, so with large letters the buttons wrap to a new row sooner and do not squeeze it.
 */
export function RoomHead({ space }: { space?: ChatSpace }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const fontScale = useFontScale();
  // Called even without a space, since a hook can't be conditional. While running is true the
  // button is disabled, so a second press can't overlap the first change.
  const { cycle, running } = useNotifyLevel(space);
  return (
    <View style={styles.head}>
      <Text numberOfLines={2} style={[styles.about, { flexBasis: 56 * fontScale }]}>
        {space && describeSpace(space)}
      </Text>
      <QuietButton title="Meet" testID="chat-room-meet" onPress={() => openMeetHome(navigation)} />
      {space && (
        <QuietButton
          title={notifyLabel(space.notifyLevel)}
          of="Notifications"
          testID="chat-notify"
          disabled={running}
          onPress={cycle}
        />
      )}
    </View>
  );
}

export const OnlyYou = ({ onAdd }: { onAdd: () => void }) => (
  <View style={{ padding: spacing.lg, paddingTop: spacing.xs }}>
    <Remark
      title="Only you are in this channel."
      text="Posting here won't notify anyone. Add people to share these notes with the team."
    >
      <View style={{ marginTop: spacing.sm }}>
        <QuietButton title="Add people" onPress={onAdd} />
      </View>
    </Remark>
  </View>
);

/** The reason that stands in place of the composer, where nobody would read a message. */
export const Closed = ({ reason }: { reason: string }) => (
  <SafeAreaView edges={['bottom']} style={{ padding: spacing.lg }}>
    <Remark title={reason} text="No message can be sent here." />
  </SafeAreaView>
);

export function PinBanner({ spaceId }: { spaceId: string }) {
  const styles = useStyles();
  const palette = useCalPalette();
  const pins = useChatStore((s) => s.pinsBySpace[spaceId] ?? EMPTY_PINS);
  // Only the first pin is shown, however many there are. A room without pins gets no banner at
  // all.
  const [first] = pins;
  if (!first) return null;
  return (
    <View style={styles.pin}>
      <Icon icon={Pin} color={palette.link} size={14} />
      <Text numberOfLines={1} style={styles.pinText}>
        {first.body || 'Pinned message'}
      </Text>
    </View>
  );
}

/** Whether messages may be missing for so long that people notice. */
function useIsBehind(spaceId: string) {
  // A room without messages is never behind, even when news is due. The Boolean turns the result
  // into true or false, so a change in the number of messages alone causes no new render.
  const isBehind = useChatStore((s) => Boolean(s.newsDue[spaceId] && s.messagesBySpace[spaceId]?.length));
  // The second test takes the notice away as soon as the current value is false, without waiting
  // for the settled one to follow.
  return useSettled(isBehind, 1000) && isBehind;
}

/** What goes on in the room: who writes, who has come, and whether messages are missing. */
export function NewsLine({ spaceId }: { spaceId: string }) {
  const styles = useStyles();
  const isBehind = useIsBehind(spaceId);
  const typing = useChatStore((s) => s.typingBySpace[spaceId] ?? EMPTY_TYPING);
  // One person gives "Ann is typing…" and three give "3 people typing…". With nobody typing first
  // is undefined, and the text built from it is not shown because the line below tests first.
  const [first, ...others] = typing;
  const text = others.length > 0 ? `${typing.length} people typing…` : `${first?.name} is typing…`;
  const comings = useComings(spaceId);
  return (
    <Text aria-live="polite" numberOfLines={1} style={styles.typing}>
      {isBehind ? 'Looking for newer messages…' : first ? text : comings}
    </Text>
  );
}

/** Says who has just joined or left the room. */
function useComings(spaceId: string) {
  // Both hooks run before the early return, so that their order stays the same when the news
  // belongs to another room.
  const news = useChatStore((s) => s.comings);
  const membersById = useMembersById();
  if (news?.spaceId !== spaceId) return null;
  const { joined = [], left = [] } = news;
  // An id that is not among the known members is named 'Somebody', so the news still appears.
  const names = (ids: string[]) => firstNames(ids.map((id) => membersById.get(id)?.fullName ?? 'Somebody'));
  // If people have both joined and left in the same news, only those who joined are named.
  return joined.length > 0 ? `${names(joined)} joined` : `${names(left)} left`;
}

const useStyles = paletteStyles((c) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  about: { flexGrow: 1, flexShrink: 1, ...typography.note, lineHeight: 18, color: c.text2 },
  pin: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 36,
    paddingHorizontal: spacing.lg,
    backgroundColor: c.sel,
  },
  pinText: { flex: 1, ...typography.detail, color: c.text },
  // The line keeps its room, so that nothing moves when somebody begins to write.
  typing: { height: 22, paddingHorizontal: spacing.lg, ...typography.note, lineHeight: 20, color: c.text2 },
}));
