/*
 * Lays out one message and decides what a touch on it does. The content, the meta line and the
 * touch props are built once and then placed in one of two layouts, a full-width note for channels
 * or a bubble for other chats. The previous message is needed only for bubbles, where it decides
 * on the day heading and the sender's name. Taps and long presses go back to the list's selection
 * or to the store's retry.
 */
import { Text, View } from 'react-native';

import { entryKeys } from '@/platform/keys/arrowKeys';
import { useAuthStore } from '@/session/auth.store';
import { type ChatMessage, messagePreview } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { dayKey, formatDayHeading, shouldShowSender } from '../format';
import { PersonMark } from '../kit';
import { useChatStore } from '../store/chat.store';
import { MessageContent } from './MessageContent';
import { MessageMeta } from './MessageMeta';

/**
 * Sizes both the sender's mark and the blank that replaces it, so that bubbles of one sender stay
 * in line.
 */
const MARK = 32;

type Props = {
  message: ChatMessage;
  previous?: ChatMessage;
  isChannel: boolean;
  /** Whether the message can be marked as done: the newest note of a channel. */
  isDoneTarget: boolean;
  isSelected: boolean;
  isSelecting: boolean;
  /**
   * Toggles: the same call selects a message and takes it out of the selection again.
   */
  onSelect: (id: string) => void;
};

/** A message: a note in the column of a channel, or a bubble in any other chat. A long press selects it. */
export function MessageRow(props: Props) {
  const { message, previous, isChannel, isDoneTarget, isSelected, isSelecting, onSelect } = props;
  const styles = useStyles();
  const retryFailed = useChatStore((s) => s.retryFailed);
  const me = useAuthStore((s) => s.user);
  const { id, spaceId, clientMessageId, senderId, senderName, body, _status, createdAt } = message;
  // Because both are constants, TypeScript knows that me exists wherever isMine is true, which
  // allows me.fullName below.
  const isMine = me?.id === senderId;

  // Selecting comes first, so tapping a failed message during a selection toggles it and does not
  // send it again. Outside a selection only a failed message with a clientMessageId reacts to a
  // tap.
  const press = () => {
    if (isSelecting) onSelect(id);
    else if (_status === 'failed' && clientMessageId) retryFailed(spaceId, clientMessageId);
  };
  const content = <MessageContent message={message} canBeDone={isDoneTarget} />;
  const meta = <MessageMeta message={message} isMine={isMine} isChannel={isChannel} />;
  // Both layouts share these props. The label reads like "You: Hello (selected)", and a message
  // without text is described by messagePreview.
  const touch = {
    label: `${isMine ? 'You' : senderName}: ${body || messagePreview(message)}${isSelected ? ' (selected)' : ''}`,
    role: 'group',
    // The parts of a message can be heard and pressed by themselves.
    accessible: false,
    onPress: press,
    // Does not look at isSelecting: the first long press begins a selection, and a later one
    // toggles like a tap.
    onMenu: () => onSelect(id),
    ...entryKeys,
  } as const;

  // Channel notes return here, before any grouping. Each has its own mark and name, and no day
  // headings are drawn between them.
  if (isChannel)
    return (
      <Tappable {...touch} style={[styles.note, isSelected && styles.selected]}>
        <PersonMark name={isMine ? me.fullName : senderName} size={MARK} />
        <View style={styles.noteTexts}>
          <View style={styles.noteHead}>
            <Text numberOfLines={1} style={styles.sender}>
              {isMine ? 'You' : senderName}
            </Text>
            {meta}
          </View>
          {content}
        </View>
      </Tappable>
    );

  // Own messages never show a name or mark. The day heading below appears where the day differs
  // from that of the previous message. The top row has no previous one, so its heading may go when
  // older messages of the same day are loaded above it.
  const isFirst = !isMine && shouldShowSender(previous, message);
  return (
    <View>
      {dayKey(createdAt) !== dayKey(previous?.createdAt) && <DayHeading time={createdAt} />}
      <View style={[styles.line, isMine && styles.myLine, isSelected && styles.selected]}>
        {!isMine && (isFirst ? <PersonMark name={senderName} size={MARK} /> : <View style={{ width: MARK }} />)}
        <Tappable {...touch} style={[styles.bubble, isMine && styles.myBubble]}>
          {isFirst && (
            <Text numberOfLines={1} style={styles.sender}>
              {senderName}
            </Text>
          )}
          {content}
          {meta}
        </Tappable>
      </View>
    </View>
  );
}

/**
 * The two rules share the width left over by the name, which keeps it in the middle.
 */
function DayHeading({ time }: { time: string }) {
  const styles = useStyles();
  return (
    <View style={styles.day}>
      <View style={styles.rule} />
      <Text style={styles.dayName}>{formatDayHeading(time)}</Text>
      <View style={styles.rule} />
    </View>
  );
}

/**
 * In a chat, selected colours the whole line and not the bubble. The reader's own bubble has the
 * same background, so on a selected line only its accent border sets it apart.
 */
const useStyles = paletteStyles((c) => ({
  note: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  noteTexts: { flex: 1, gap: spacing.xs },
  noteHead: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  sender: { flexShrink: 1, ...typography.detail, fontWeight: '700', color: c.text },
  line: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: 3,
  },
  myLine: { justifyContent: 'flex-end' },
  selected: { backgroundColor: c.sel },
  bubble: {
    flexShrink: 1,
    gap: spacing.xs,
    maxWidth: '78%',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.raised,
  },
  myBubble: { borderColor: c.accent, backgroundColor: c.sel },
  day: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, padding: spacing.lg },
  rule: { flex: 1, height: 1, backgroundColor: c.line2 },
  dayName: { ...typography.caption, fontWeight: '600', letterSpacing: 0.6, color: c.muted },
}));
