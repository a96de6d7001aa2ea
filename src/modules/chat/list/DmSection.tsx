/*
 * Draws the direct messages, one row for each space, in the order received; `groupSpaces` has
 * already put the latest first. Each row works out who the other person is, then takes that
 * person's presence from the chat store and the texts from the space itself.
 */
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';
import { Badge } from '@/ui/Badge';
import { Kicker } from '@/ui/Kicker';
import { useToday } from '@/ui/loading/useToday';
import { Tappable } from '@/ui/Tappable';

import { dmPeerId, formatChatTime, spoken } from '../format';
import { PersonMark } from '../kit';
import { useListStyles } from '../listStyles';
import { useChatStore } from '../store/chat.store';
import { useSpaceNames } from '../useSpaceNames';

type Props = { spaces: ChatSpace[]; onOpen: (space: ChatSpace) => void };

export function DmSection({ spaces, onOpen }: Props) {
  const styles = useListStyles();
  const nameOf = useSpaceNames();
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Kicker text="Direct messages" />
      </View>
      {spaces.map((space) => (
        <DmRow key={space.id} space={space} name={nameOf(space)} onPress={() => onOpen(space)} />
      ))}
    </View>
  );
}

function DmRow({ space, name, onPress }: { space: ChatSpace; name: string; onPress: () => void }) {
  const styles = useListStyles();
  const today = useToday();
  const myId = useAuthStore((s) => s.user?.id);
  // The reader's own id is needed to tell which member is the other one. Where no peer results,
  // the row is drawn as offline.
  const peerId = dmPeerId(space, myId);
  // The selector yields a boolean rather than the list of ids, so a row is redrawn when its own
  // person comes or goes, not whenever anybody does.
  const online = useChatStore((s) => peerId !== null && s.presenceIds.includes(peerId));
  // `||` rather than `??`, so that an empty preview gets the placeholder too.
  const preview = space.lastMessagePreview || 'No messages yet';
  const time = formatChatTime(space.lastMessageAt, today);
  return (
    <Tappable
      label={spoken(name, space)}
      description={[online && 'Online', preview, time]}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <PersonMark name={name} size={24} online={online} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.personName, space.unread > 0 && styles.unreadName]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={styles.preview}>
          {preview}
        </Text>
      </View>
      <Text style={styles.small}>{time}</Text>
      <Badge count={space.unread} />
    </Tappable>
  );
}
