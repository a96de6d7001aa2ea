/*
 * Draws the small line that goes with a message: star, pin, "edited", the time and the state of
 * delivery. It only shows things and handles no press itself; the tap that "failed · tap to retry"
 * speaks of is handled by MessageRow around it.
 */
import Check from 'lucide-react-native/icons/check';
import Pin from 'lucide-react-native/icons/pin';
import Star from 'lucide-react-native/icons/star';
import { Text, View } from 'react-native';

import type { ChatMessage } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { formatMessageTime } from '../format';

/**
 * In a channel the check mark is left out, but "sending" and "failed" still appear on the reader's
 * own notes.
 */
type Props = { message: ChatMessage; isMine: boolean; isChannel: boolean };

/** When a message was written, how it is marked, and whether it has arrived. */
export function MessageMeta({ message, isMine, isChannel }: Props) {
  const styles = useStyles();
  const { link, muted } = useCalPalette();
  // A message without _status is taken as arrived, which is what the check mark stands for. Adding
  // a new status value would therefore hide the check mark and show nothing in its place.
  const { saved, pinned, editedAt, deletedAt, createdAt, _status } = message;
  // Deleting a message hides "edited", but the star, the pin and the time do not depend on it.
  return (
    <View style={styles.meta}>
      {saved && (
        <View accessible role="img" aria-label="Starred">
          <Icon icon={Star} color={link} size={12} filled />
        </View>
      )}
      {pinned && (
        <View accessible role="img" aria-label="Pinned">
          <Icon icon={Pin} color={link} size={12} />
        </View>
      )}
      {editedAt && !deletedAt && <Text style={styles.text}>edited</Text>}
      <Text style={styles.text}>{formatMessageTime(createdAt)}</Text>
      {isMine && _status === 'sending' && <Text style={styles.text}>sending</Text>}
      {isMine && _status === 'failed' && <Text style={styles.failed}>failed · tap to retry</Text>}
      {isMine && !_status && !isChannel && <Icon icon={Check} color={muted} size={12} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  meta: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { ...typography.caption, color: c.muted },
  failed: { ...typography.caption, fontWeight: '600', color: c.tones.bad.fg },
}));
