/*
 * Draws a row of emoji chips that react to the message it is given. Each press goes to the chat
 * store, and the pressed state is read back from the message's reactions, so nothing is kept here.
 */
import { Text } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { ChatMessage } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Covered } from '@/ui/page/Covered';
import { Tappable } from '@/ui/Tappable';

import { userReacted } from '../format';
import { useChatStore } from '../store/chat.store';
import { isUnsent } from '../store/merge';

/**
 * Each emoji is the key of its chip as well as the value sent to the store, so none may appear
 * twice.
 */
const EMOJIS = ['👍', '❤️', '😂', '🎉', '👀'];

/** Answers the newest message with one tap. Hidden, they keep their room, so that a pressed message stays under the finger. */
export function QuickReactions({ message, hidden }: { message?: ChatMessage; hidden: boolean }) {
  const styles = useStyles();
  const react = useChatStore((s) => s.react);
  const myId = useAuthStore((s) => s.user?.id);
  // Without a message the row is left out and takes no space, unlike the hidden state, which keeps
  // it.
  if (!message) return null;
  // A press on an unsent message stops at isUnsent and never reaches react. The chips are 36 high,
  // and the hitSlop of 4 above and below makes 44 to touch.
  return (
    <Covered covered={hidden} style={styles.row}>
      {EMOJIS.map((emoji) => (
        <Tappable
          key={emoji}
          label={`React with ${emoji}`}
          description={['Newest message']}
          aria-pressed={userReacted(message.reactions, emoji, myId)}
          hitSlop={4}
          onPress={() => isUnsent(message) || react(message.spaceId, message.id, emoji)}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
        >
          <Text style={styles.emoji}>{emoji}</Text>
        </Tappable>
      ))}
    </Covered>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.sm, paddingHorizontal: spacing.lg, paddingVertical: spacing.xs },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 36,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  emoji: { fontSize: 17 },
}));
