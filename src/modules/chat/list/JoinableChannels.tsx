import Hash from 'lucide-react-native/icons/hash';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { getApiErrorMessage } from '@/api/errors';
import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { alert } from '@/ui/dialogs';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';
import { bareName } from '../format';
import { useListStyles } from '../listStyles';
import { useChatStore } from '../store/chat.store';

type Props = { channels: ChatSpace[]; onJoined: (space: ChatSpace) => void };

export function JoinableChannels({ channels, onJoined }: Props) {
  const styles = useListStyles();
  const palette = useCalPalette();
  const joinChannel = useChatStore((s) => s.joinChannel);
  const [joiningId, setJoiningId] = useState<string | null>(null);

  const join = async (id: string) => {
    setJoiningId(id);
    try {
      onJoined(await joinChannel(id));
    } catch (failure) {
      alert('Could not join', getApiErrorMessage(failure, 'Could not join channel.'));
    }
    setJoiningId(null);
  };

  return (
    <>
      <View style={styles.heading}>
        <Kicker text="Channels to join" />
      </View>
      {channels.map(({ id, name }) => (
        <Tappable
          key={id}
          label={`Join ${bareName(name ?? '')}`}
          disabled={joiningId !== null}
          onPress={() => join(id)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <Icon icon={Hash} color={palette.muted} size={16} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.quietName}>
              {bareName(name ?? '')}
            </Text>
            <Text style={styles.small}>{joiningId === id ? 'Joining…' : 'Tap to join'}</Text>
          </View>
        </Tappable>
      ))}
    </>
  );
}
