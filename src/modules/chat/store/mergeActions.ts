/*
 * Brings messages, edits, deletions and membership changes into the chat state, whether they come
 * from the cache, the outbox or the server. Cached and waiting messages are recalled once for a
 * space and laid under what is loaded; live ones are placed by their time and change the space's
 * preview and unread count. A message of one's own takes the confirming path in place of the
 * counting one. State changes go through `set`, and the cache is written afterwards from what the
 * state then holds.
 */
import { without } from '@/shared/basics/lists';
import type { ChatMessage } from '@/shared/chat';

import { sortSpacesByActivity } from '../format';
import type { GetChat, MergeActions } from './actions';
import { loadCachedMessages, saveCachedMessages, saveCachedSpaces } from './cache';
import {
  confirmMessage,
  isFurtherUp,
  isUnsent,
  keyOf,
  lastIn,
  mergeLists,
  tombstone,
  unsentMessage,
  updatePins,
  upsertMessage,
  withStatus,
} from './merge';
import { useChatOutboxStore } from './outbox';
import { type ChatState, EMPTY_MESSAGES, type SetChat, withMessage, withMessages, withPins, withSpace } from './state';

/** Debounces read marks: while people write fast, only the newest goes out. */
const READ_PAUSE = 300;

/** Changes a message where it is loaded, or adds it where it follows the loaded ones without a gap. */
const withPlaced = (state: ChatState, spaceId: string, message: ChatMessage, put: typeof upsertMessage) =>
  withMessages(state, spaceId, (list) =>
    state.hasMore[spaceId] && isFurtherUp(list, message)
      ? list.filter((row) => keyOf(row) !== keyOf(message))
      : put(list, message),
  );

export const mergeActions = (set: SetChat, get: GetChat): MergeActions => {
  // Rebuilds a space from the cache and the outbox. The outbox must be read first, or messages
  // that still wait would be taken for failed ones.
  const recall = async (spaceId: string) => {
    const { currentUserId } = get();
    await useChatOutboxStore.getState().setUser(currentUserId);
    const cached = (await loadCachedMessages(spaceId)) ?? [];
    // The person may have changed during the two waits, and these rows belong to the earlier one.
    if (get().currentUserId !== currentUserId) return;
    // Only sends have a row of their own; waiting edits and deletions concern messages that exist
    // already.
    const waiting = useChatOutboxStore.getState().ops.filter((op) => op.kind === 'send' && op.spaceId === spaceId);
    const isWaiting = (row: ChatMessage) => waiting.some((op) => op.clientMessageId === row.clientMessageId);
    // Unsent messages without a place in the outbox have failed: nothing sends them any more.
    const rows = cached.map(
      (row): ChatMessage => (row._status ? { ...row, _status: isWaiting(row) ? 'sending' : 'failed' } : row),
    );
    const unsent = waiting.map((op) => unsentMessage(currentUserId, op));
    set((state) => {
      const isLoaded = state.hasMore[spaceId] !== undefined; // Between a page and the cache there may be a gap.
      // A cached row wins over one built from the outbox, and in the next line a row in memory
      // wins over both.
      const kept = mergeLists(isLoaded ? rows.filter(isUnsent) : rows, unsent);
      return withMessages(state, spaceId, (list) => mergeLists(list, kept));
    });
  };

  let lastRead: { spaceId: string; messageId: string } | null = null;
  // The first call starts the timer, and later ones only replace what it will mark. Messages at 0,
  // 100 and 250 ms give one mark at 300, for the third.
  const readSoon = (spaceId: string, messageId: string) => {
    if (!lastRead)
      setTimeout(() => {
        // Whoever has left the room by now has not read the message there.
        if (lastRead && lastRead.spaceId === get().activeSpaceId)
          void get().markRead(lastRead.spaceId, lastRead.messageId);
        lastRead = null;
      }, READ_PAUSE);
    lastRead = { spaceId, messageId };
  };

  return {
    recallMessages: (spaceId) => {
      // The promise is kept after it ends, so callers at the same time and later ones share one
      // recall.
      const known = get().recalls[spaceId];
      if (known) return known;
      const recalling = recall(spaceId);
      set(({ recalls }) => ({ recalls: { ...recalls, [spaceId]: recalling } }));
      return recalling;
    },

    rememberMessages: async (spaceId, gone) => {
      const { currentUserId } = get();
      // Saving before the recall has merged the cache into the state would overwrite messages that
      // only the cache held.
      await get().recallMessages(spaceId);
      // Another window caches refused messages there, too.
      const refused = ((await loadCachedMessages(spaceId)) ?? []).filter(
        ({ id, _status }) => _status === 'failed' && id !== gone,
      );
      // Read after the waits, so that changes made meanwhile are saved, too.
      const messages = get().messagesBySpace[spaceId];
      if (messages && get().currentUserId === currentUserId) saveCachedMessages(spaceId, mergeLists(messages, refused));
    },

    reconcileOptimistic: (spaceId, clientMessageId, message) => {
      // The given `clientMessageId` makes the key equal to that of the unsent row, which is then
      // replaced although its id differs.
      set((state) => ({
        ...withPlaced(state, spaceId, { ...message, clientMessageId }, confirmMessage),
        ...withSpace(state, spaceId, () => lastIn(message)),
      }));
      void get().rememberMessages(spaceId);
      get().expectToHear(message);
    },

    markSendFailed: (spaceId, clientMessageId, refusal) => {
      const fail = withStatus(clientMessageId, 'failed', refusal);
      set((state) => withMessages(state, spaceId, (list) => list.map(fail)));
      void get().rememberMessages(spaceId); // From now on only the cache knows what the person wrote.
    },

    applyIncomingMessage: (message) => {
      const { id, spaceId, clientMessageId, senderId, createdAt } = message;
      if (!spaceId || !id) return;
      const { spaces, messagesBySpace, activeSpaceId, currentUserId, newsDue } = get();
      // While news is due there may be a gap before this message, so `completeTo` stays where it
      // was.
      set(({ completeTo }) => ({
        heardTo: createdAt,
        ...(!newsDue[spaceId] && { completeTo: { ...completeTo, [spaceId]: createdAt } }),
      }));
      const known = spaces.find((space) => space.id === spaceId);
      if (!known && !messagesBySpace[spaceId]) void get().loadSpaces({ silent: true }); // Somebody has begun a conversation.
      if (known && !known.memberIds.includes(senderId)) void get().loadSpace(spaceId); // Somebody has joined the space.

      // One's own message, perhaps from another device, replaces its unsent row and never counts
      // as unread.
      if (clientMessageId && senderId === currentUserId)
        return get().reconcileOptimistic(spaceId, clientMessageId, message);
      // A message delivered twice must not count twice.
      if ((messagesBySpace[spaceId] ?? EMPTY_MESSAGES).some((row) => row.id === id)) return;

      const isOpen = spaceId === activeSpaceId && !newsDue[spaceId];
      set((state) => {
        const { spaces } = withSpace(state, spaceId, (space) => {
          // With 2 unread, a message at the space's `lastMessageAt` leaves 2, and another one
          // makes 3.
          const isCounted = space.lastMessageAt === createdAt; // The list may have counted this message already.
          return { ...lastIn(message), unread: isOpen ? 0 : (space.unread || 0) + Number(!isCounted) };
        });
        return {
          ...withMessages(state, spaceId, (list) => upsertMessage(list, message)),
          spaces: sortSpacesByActivity(spaces),
        };
      });
      if (isOpen) readSoon(spaceId, id);
    },

    // The preview changes only if the edited message has the time of the space's last one; an
    // older edit leaves it alone.
    applyMessageUpdate: (spaceId, message) =>
      set((state) => ({
        ...withPlaced(state, spaceId, message, upsertMessage),
        ...withPins(state, spaceId, (pins) => updatePins(pins, message)),
        ...withSpace(state, spaceId, ({ lastMessageAt }) =>
          lastMessageAt === message.createdAt ? lastIn(message) : {},
        ),
      })),

    applyMessageDelete: (spaceId, id) => {
      set((state) => ({
        ...withMessage(state, { id, spaceId }, tombstone),
        ...withPins(state, spaceId, (pins) => pins.filter((pin) => pin.id !== id)),
      }));
      void get().loadSpace(spaceId); // The list may show the deleted words, or count them as unread.
    },

    applySpaceNews: ({ spaceId, ...news }) =>
      set((state) =>
        withSpace(state, spaceId, () => (spaceId === state.activeSpaceId ? { ...news, unread: 0 } : news)),
      ),

    applyMembers: (news) => {
      const { spaceId, joined = [], left = [] } = news;
      const { spaces, currentUserId, activeSpaceId, loadSpaces, loadMessages } = get();
      if (currentUserId && left.includes(currentUserId)) {
        // Without `hasMore` the space counts as never loaded, so a later page begins its list
        // anew.
        set(({ messagesBySpace, pinsBySpace, hasMore }) => ({
          spaces: without(spaces, spaceId),
          hasMore: { ...hasMore, [spaceId]: undefined },
          messagesBySpace: { ...messagesBySpace, [spaceId]: undefined },
          pinsBySpace: { ...pinsBySpace, [spaceId]: undefined },
        }));
        saveCachedSpaces(get().spaces);
        if (activeSpaceId === spaceId) void loadMessages(spaceId); // The server says why the list is empty.
        return;
      }
      if (!spaces.some(({ id }) => id === spaceId)) return void loadSpaces({ silent: true });
      set((state) => ({
        ...withSpace(state, spaceId, (space) => {
          // Who is in both lists counts as gone, and nobody counts twice: a and b, with b and c
          // joining and a leaving, give b and c, so 2.
          const memberIds = [...new Set([...space.memberIds, ...joined])].filter((id) => !left.includes(id));
          return { memberIds, memberCount: memberIds.length };
        }),
        ...(spaceId === activeSpaceId && !joined.includes(currentUserId ?? '') && { comings: news }),
      }));
    },
  };
};
