/*
 * Draws the channel part of the conversation list: channels in use, then the older ones behind a
 * fold, then those that can be joined. The three lists arrive already filtered and grouped, so
 * nothing here sorts or drops a space. Tapped rows and finished joins both end in `onOpen`, which
 * is why a channel opens as soon as it is joined. Whether the fold is open is kept in the folded
 * part itself and starts closed on each mount.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { Text, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { Badge } from '@/ui/Badge';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { useJustChanged } from '@/ui/loading/useJustChanged';
import { Tappable } from '@/ui/Tappable';

import { useListStyles } from '../listStyles';
import { ChannelRow } from './ChannelRow';
import { countUnread } from './groupSpaces';
import { JoinableChannels } from './JoinableChannels';

type Props = {
  active: ChatSpace[];
  older: ChatSpace[];
  joinable: ChatSpace[];
  searching: boolean;
  onOpen: (space: ChatSpace) => void;
};

export function ChannelSection({ active, older, joinable, searching, onOpen }: Props) {
  const styles = useListStyles();
  /** Joinable channels come after the chats, one of which may have stood under the finger. */
  const haveJustCome = useJustChanged(joinable.length > 0);
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Kicker text="Channels" />
      </View>
      {active.map((space) => (
        <ChannelRow key={space.id} space={space} onPress={() => onOpen(space)} />
      ))}
      {older.length > 0 && <OlderChannels spaces={older} searching={searching} onOpen={onOpen} />}
      {joinable.length > 0 && <JoinableChannels channels={joinable} disabled={haveJustCome} onJoined={onOpen} />}
    </View>
  );
}

/** Channels that have gone quiet, folded away unless somebody searches. */
function OlderChannels({ spaces, searching, onOpen }: { spaces: ChatSpace[] } & Pick<Props, 'searching' | 'onOpen'>) {
  const styles = useListStyles();
  const palette = useCalPalette();
  const [unfolded, setUnfolded] = useState(false);
  // A search opens the fold without touching `unfolded`, so clearing the query brings back
  // whatever the reader had last chosen.
  const isOpen = unfolded || searching;
  // The sum stands on the toggle row because the channels that carry the unread messages may be
  // hidden beneath it. With unread counts of 2, 0 and 3 the badge gets 5, and the spoken
  // description adds "5 unread".
  const unread = countUnread(spaces);
  return (
    <>
      <Tappable
        label="Older channels"
        description={[`${spaces.length}`, unread > 0 && `${unread} unread`]}
        aria-expanded={isOpen}
        testID="chat-older-toggle"
        onPress={() => setUnfolded(!unfolded)}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Icon icon={isOpen ? ChevronDown : ChevronRight} color={palette.muted} size={16} />
        <Text style={styles.quietName}>Older channels</Text>
        <Text style={styles.small}>{spaces.length}</Text>
        <Badge count={unread} />
      </Tappable>
      {isOpen && spaces.map((space) => <ChannelRow key={space.id} space={space} quiet onPress={() => onOpen(space)} />)}
    </>
  );
}
