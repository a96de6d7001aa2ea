import { useNavigation } from '@react-navigation/native';
import Pin from 'lucide-react-native/icons/pin';
import { Text, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';

import { useChatStore } from './chat.store';
import { notifyLabel } from './format';
import { openMeetHome } from './kit';
import { EMPTY_PINS, EMPTY_TYPING } from './state';
import { useNotifyLevel } from './useNotifyLevel';

function describeSpace(space: ChatSpace) {
  if (space.kind === 'group_dm') return 'Group';
  if (space.kind === 'dm') return 'Direct message';
  const { visibility, memberCount, topic, description } = space;
  const members = `${memberCount} ${memberCount === 1 ? 'member' : 'members'}`;
  const about = (topic?.trim() ? topic : description)?.trim();
  return [visibility === 'private' ? 'Private' : 'Public', members, about].filter(Boolean).join(' · ');
}

export function RoomHead({ space }: { space?: ChatSpace }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const { cycle, running } = useNotifyLevel(space);
  return (
    <View style={styles.head}>
      {space && (
        <Text numberOfLines={1} style={styles.about}>
          {describeSpace(space)}
        </Text>
      )}
      <View style={styles.buttons}>
        <QuietButton title="Meet" testID="chat-room-meet" onPress={() => openMeetHome(navigation)} />
        {space && (
          <QuietButton title={notifyLabel(space.notifyLevel)} testID="chat-notify" disabled={running} onPress={cycle} />
        )}
      </View>
    </View>
  );
}

export function OnlyYou({ onAdd }: { onAdd: () => void }) {
  const styles = useStyles();
  return (
    <View style={styles.banner}>
      <Text style={styles.bannerTitle}>Only you are in this channel.</Text>
      <Text style={styles.bannerText}>
        Posting here won't notify anyone. Add people to share these notes with the team.
      </Text>
      <QuietButton title="Add people" onPress={onAdd} />
    </View>
  );
}

export function PinBanner({ spaceId }: { spaceId: string }) {
  const styles = useStyles();
  const palette = useCalPalette();
  const pins = useChatStore((s) => s.pinsBySpace[spaceId] ?? EMPTY_PINS);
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

export function TypingLine({ spaceId }: { spaceId: string }) {
  const styles = useStyles();
  const typing = useChatStore((s) => s.typingBySpace[spaceId] ?? EMPTY_TYPING);
  const [first, ...others] = typing;
  const text = others.length > 0 ? `${typing.length} people typing…` : `${first?.name} is typing…`;
  return (
    <Text aria-live="polite" numberOfLines={1} style={styles.typing}>
      {first && text}
    </Text>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.sm, paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  about: { fontSize: 13, color: c.text2 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  banner: {
    gap: spacing.sm,
    margin: spacing.lg,
    marginTop: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  bannerTitle: { fontSize: 15, fontWeight: '700', color: c.text },
  bannerText: { fontSize: 14, lineHeight: 20, color: c.text2 },
  pin: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 36,
    paddingHorizontal: spacing.lg,
    backgroundColor: c.sel,
  },
  pinText: { flex: 1, fontSize: 14, color: c.text },
  // The line keeps its room, so that nothing moves when somebody begins to write.
  typing: { height: 22, paddingHorizontal: spacing.lg, fontSize: 13, lineHeight: 20, color: c.text2 },
}));
