import Hash from 'lucide-react-native/icons/hash';
import Lock from 'lucide-react-native/icons/lock';
import { Text } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { Badge } from '@/ui/Badge';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { bareName, spoken } from '../format';
import { useListStyles } from '../listStyles';

type Props = { space: ChatSpace; quiet?: boolean; onPress: () => void };

export function ChannelRow({ space, quiet = false, onPress }: Props) {
  const styles = useListStyles();
  const palette = useCalPalette();
  const name = bareName(space.name ?? '');
  const isPrivate = space.visibility === 'private';
  return (
    <Tappable
      label={spoken(name, space)}
      description={[isPrivate && 'Private']}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon icon={isPrivate ? Lock : Hash} color={palette.muted} size={16} />
      <Text numberOfLines={1} style={[quiet ? styles.quietName : styles.name, space.unread > 0 && styles.unreadName]}>
        {name}
      </Text>
      {isPrivate && <Text style={styles.small}>Private</Text>}
      <Badge count={space.unread} />
    </Tappable>
  );
}
