/*
 * Lists channels that the reader may join and joins one at a tap. The store does the joining, and
 * the space it returns is handed to `onJoined`.
 */
import Hash from 'lucide-react-native/icons/hash';
import { Text, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

import { bareName } from '../format';
import { useListStyles } from '../listStyles';
import { useChatStore } from '../store/chat.store';

type Props = { channels: ChatSpace[]; disabled: boolean; onJoined: (space: ChatSpace) => void };

export function JoinableChannels({ channels, disabled, onJoined }: Props) {
  const styles = useListStyles();
  const palette = useCalPalette();
  const joinChannel = useChatStore((s) => s.joinChannel);
  // `onJoined` waits for the store's answer, so a failed join opens nothing and ends in the alert.
  const join = useAction(async (id: string) => onJoined(await joinChannel(id)), 'Could not join channel.', {
    alert: 'Could not join',
  });

  // One running join disables all rows, so a second cannot start beside it. `runningWith` holds
  // the arguments of the running call, and its first is the channel id, so only the tapped row
  // says "Joining…".
  return (
    <>
      <View style={styles.heading}>
        <Kicker text="Channels to join" />
      </View>
      {channels.map(({ id, name }) => (
        <Tappable
          key={id}
          label={`Join ${bareName(name ?? '')}`}
          disabled={disabled || join.running}
          onPress={() => join.run(id)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <Icon icon={Hash} color={palette.muted} size={16} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.quietName}>
              {bareName(name ?? '')}
            </Text>
            <Text style={styles.small}>{join.runningWith?.[0] === id ? 'Joining…' : 'Tap to join'}</Text>
          </View>
        </Tappable>
      ))}
    </>
  );
}
