/*
 * Draws the toolbar for the messages picked in a room, and runs what the person taps there. The
 * selection comes in as a prop, so the bar keeps none of its own; the composer takes over when a
 * message is to be answered or edited. A single message adds its own actions around Forward and
 * Delete, which stay for any number. Each action goes through one press handler, which awaits it
 * and then clears the selection unless the result is false.
 */
import Copy from 'lucide-react-native/icons/copy';
import Forward from 'lucide-react-native/icons/forward';
import Pencil from 'lucide-react-native/icons/pencil';
import Pin from 'lucide-react-native/icons/pin';
import Reply from 'lucide-react-native/icons/reply';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import Trash2 from 'lucide-react-native/icons/trash-2';
import X from 'lucide-react-native/icons/x';
import { Text, View } from 'react-native';

import { getApiErrorMessage } from '@/api/errors';
import { copyText } from '@/platform/clipboard';
import { keysGoTo, useFocusBack } from '@/platform/keys/keysGoOn';
import { useAuthStore } from '@/session/auth.store';
import type { ChatMessage } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import type { IconShape } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';

import { useChatStore } from '../store/chat.store';
import { isUnsent } from '../store/merge';
import type { Composing } from './useComposer';
import type { useSelection } from './useSelection';

/**
 * `act` may give a value or a promise. Only a result of exactly false keeps the selection;
 * undefined, as from a voided promise, lets the bar clear it.
 */
type Action = { label: string; icon: IconShape; filled?: boolean; act: () => unknown };
type Props = {
  selection: ReturnType<typeof useSelection>;
  composer: Composing;
  onForward: (messageIds: string[]) => void;
};

/** What can be done with the selected messages: little with one that the server does not know yet, or no longer keeps. */
export function SelectionBar({ selection, composer, onForward }: Props) {
  const styles = useStyles();
  const { messages, clear } = selection;
  useFocusBack();
  const ofOne = useActionsForOne(composer);
  const remove = useRemoval();
  // Forwarding leaves out unsent and deleted messages: of three picked, one of them still unsent,
  // two ids go on. When none is left, Forward gives false, so `onForward` is not called and the
  // selection stays.
  const sentIds = messages.filter((message) => !isUnsent(message) && !message.deletedAt).map(({ id }) => id);

  const [first, ...others] = messages;
  // With two or more messages, or none at all, both lists are empty and just Forward and Delete
  // remain.
  const single = first && others.length === 0 ? ofOne(first) : { before: [], after: [] };
  // The label of an action is also its React key below, so no two actions shown together may share
  // one.
  const actions: Action[] = [
    ...single.before,
    { label: 'Forward', icon: Forward, act: () => sentIds.length > 0 && onForward(sentIds) },
    ...single.after,
    { label: 'Delete', icon: Trash2, act: () => remove(messages) },
  ];

  return (
    <View
      ref={keysGoTo}
      role="toolbar"
      accessibilityLabel={`${messages.length} selected`}
      tabIndex={-1}
      style={styles.bar}
    >
      <IconButton icon={X} label="Clear selection" onPress={clear} />
      <Text accessibilityLabel={`${messages.length} selected`} style={styles.count}>
        {messages.length}
      </Text>
      <View style={styles.actions}>
        {actions.map(({ label, icon, filled, act }) => (
          <View key={label} style={styles.action}>
            <IconButton
              icon={icon}
              label={label}
              filled={filled}
              color={filled ? GOLD : undefined}
              onPress={async () => (await act()) !== false && clear()}
            />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Reads the stores through hooks at the top and gives back a plain function, so that the bar may
 * call it or not without changing the order of hooks between renders.
 */
function useActionsForOne(composer: Composing) {
  const myId = useAuthStore((s) => s.user?.id);
  const react = useChatStore((s) => s.react);
  const toggleStar = useChatStore((s) => s.toggleStar);
  const pin = useChatStore((s) => s.pin);

  return (message: ChatMessage): { before: Action[]; after: Action[] } => {
    const { id, spaceId, senderId, body, saved, pinned, deletedAt } = message;
    const copy: Action = { label: 'Copy', icon: Copy, act: () => copyText(body) };
    const copies = body ? [copy] : [];
    // The other actions need a message that the server holds, so an unsent or deleted one offers
    // Copy at most.
    if (isUnsent(message) || deletedAt) return { before: copies, after: [] };
    const isMine = senderId === myId;
    // Pin passes on the wanted state, `!pinned`, whereas star and reaction are toggles that the
    // store works out.
    return {
      before: [
        ...(isMine ? [] : [{ label: 'Like', icon: ThumbsUp, act: () => void react(spaceId, id, '👍') }]),
        { label: saved ? 'Unstar' : 'Star', icon: Star, filled: saved, act: () => void toggleStar(spaceId, id) },
        { label: pinned ? 'Unpin' : 'Pin', icon: Pin, filled: pinned, act: () => void pin(spaceId, id, !pinned) },
        ...copies,
        { label: 'Reply', icon: Reply, act: () => composer.reply(message) },
      ],
      after: isMine ? [{ label: 'Edit', icon: Pencil, act: () => composer.edit(message) }] : [],
    };
  };
}

/** Deletes after a question; answers false when the person wants to keep the messages. */
function useRemoval() {
  const deleteMessage = useChatStore((s) => s.deleteMessage);
  return async (messages: ChatMessage[]) => {
    const question = { title: 'Delete message?', message: 'This removes the message for everyone in the chat.' };
    // This false travels through `act` to the press handler, so that saying no leaves the messages
    // picked.
    if (!(await confirm({ ...question, action: 'Delete' }))) return false;
    // Not awaited: the deletions start together, and the bar clears the selection at once.
    // `Promise.all` rejects with the first failure, so several failures give one alert, while the
    // other deletions run on.
    void Promise.all(messages.map(({ id, spaceId }) => deleteMessage(spaceId, id))).catch((failure) =>
      alert('Could not delete', getApiErrorMessage(failure, 'The message is still there. Try again.')),
    );
  };
}

const useStyles = paletteStyles((c) => ({
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.sm, backgroundColor: c.sel },
  count: { minWidth: 24, ...typography.body, fontWeight: '700', color: c.text },
  actions: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  // On a narrow phone the actions move together.
  action: { flexShrink: 1, alignItems: 'center', minWidth: 32, width: 44 },
}));
