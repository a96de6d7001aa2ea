/*
 * Lists the reactions of a message as chips with their counts and, where the message can be
 * marked, adds a "Done" chip. All chips call the store's react with an emoji, and the highlight
 * follows from whether the reader's id is among those who gave it.
 */
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { ChatMessage } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { userReacted } from '../format';
import { useChatStore } from '../store/chat.store';

/**
 * This is the key under which done marks are kept in reactions, not just a label. With another
 * value here, marks given under the old one would show as a plain emoji.
 */
const DONE = '✅';

/** Who reacts with what. A tap joins in, or takes the reader's own reaction back. */
export function Reactions({ message, canBeDone }: { message: ChatMessage; canBeDone: boolean }) {
  const styles = useStyles();
  const react = useChatStore((s) => s.react);
  const myId = useAuthStore((s) => s.user?.id);
  const { id, spaceId, reactions } = message;
  // An emoji whose list of people is empty gets no chip. If 👍 has two people and 🎉 none, a single
  // chip "👍 2" remains.
  const given = Object.entries(reactions).filter(([, userIds]) => userIds.length > 0);
  // A message that can be marked as done keeps its row even with no reactions, or there would be
  // nothing to press for the first mark.
  if (given.length === 0 && !canBeDone) return null;
  return (
    <View style={styles.row}>
      {given.map(([emoji, { length }]) => {
        // Three people who gave ✅ are shown as "Done 3". On the done target this chip stands
        // beside the plain "Done" chip, and both send the same emoji.
        const text = `${emoji === DONE ? 'Done' : emoji} ${length}`;
        // Only sets the highlight. The press makes the same call whether or not the reader has
        // reacted, and leaves it to the store to add or remove.
        const isMine = userReacted(reactions, emoji, myId);
        return <Chip key={emoji} text={text} highlighted={isMine} onPress={() => react(spaceId, id, emoji)} />;
      })}
      {canBeDone && (
        <Chip
          text="Done"
          testID="chat-react-done"
          highlighted={userReacted(reactions, DONE, myId)}
          onPress={() => react(spaceId, id, DONE)}
        />
      )}
    </View>
  );
}

type ChipProps = { text: string; highlighted?: boolean; onPress: () => void; testID?: string };

/**
 * The hitSlop of 8 above and below brings the minHeight of 28 up to 44 to touch. The highlight is
 * also told through aria-pressed, so it does not rest on colour alone.
 */
function Chip({ text, highlighted = false, onPress, testID }: ChipProps) {
  const styles = useStyles();
  return (
    <Tappable
      label={text}
      aria-pressed={highlighted}
      testID={testID}
      hitSlop={8}
      onPress={onPress}
      style={[styles.chip, highlighted && styles.mine]}
    >
      <Text style={styles.text}>{text}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    justifyContent: 'center',
    minHeight: 28,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  mine: { borderColor: c.accent, backgroundColor: c.sel },
  text: { ...typography.label, color: c.text },
}));
