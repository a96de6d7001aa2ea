/*
 * Holds the store actions for messages: loading pages, sending, editing, marking and forwarding.
 * They share the per-space message lists and paging cursors, and answers are merged into the state
 * as it is on arrival, because it may have changed during the request. Sending goes through the
 * outbox, with a provisional row shown first. Edits and deletions also show at once but are taken
 * back on failure, whereas reactions, pins and stars wait for the server.
 */
import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { type ChatAttachment, type ChatMessage, messagePreview } from '@/shared/chat';

import { genClientMessageId } from './format';
import { mergeLists, mergeNewestPage, sortByTime, tombstone, unsentMessage, upsertMessage, withStatus } from './merge';
import type { ReplyPreview } from './outbox';
import { enqueueSend } from './outboxWorker';
import { type ChatState, type GetChat, type SetChat, withMessage, withMessages, withSpace } from './state';

const NEWEST = 50;
const OLDER = 40;

type SendOptions = { attachments?: ChatAttachment[]; replyToId?: string; replyPreview?: ReplyPreview };

export type MessageActions = {
  /** Begins with the newest page. Without a reset, older ones stay where they are, for whoever reads there. */
  loadMessages: (spaceId: string, options?: { reset?: boolean }) => Promise<void>;
  loadOlder: (spaceId: string) => Promise<void>;
  loadPins: (spaceId: string) => Promise<void>;
  saveDraft: (spaceId: string, text: string) => void;
  /**
   * Returns before anything is sent; the outcome shows later on the row itself.
   */
  sendMessage: (spaceId: string, text: string, options?: SendOptions) => void;
  retryFailed: (spaceId: string, clientMessageId: string) => void;
  /** Shows at once. When it fails, the old text stands again and the caller hears of it. */
  editMessage: (spaceId: string, messageId: string, text: string) => Promise<void>;
  /** As editMessage. */
  deleteMessage: (spaceId: string, messageId: string) => Promise<void>;
  react: (spaceId: string, messageId: string, emoji: string) => Promise<void>;
  pin: (spaceId: string, messageId: string, pinned: boolean) => Promise<void>;
  /**
   * Resolves to the new saved state, and also to false when the request failed, in which case the
   * message is left as it was.
   */
  toggleStar: (spaceId: string, messageId: string) => Promise<boolean>;
  /** How many messages were sent. */
  forward: (sourceSpaceId: string, messageIds: string[], targetSpaceIds: string[]) => Promise<number>;
  /**
   * Does not reject when the request fails, so `loadMessages`, which awaits it, does not report a
   * loading error for it.
   */
  markRead: (spaceId: string, messageId: string) => Promise<void>;
};

/** Whether nothing is missing between the pages that are loaded and a new first one. */
const joins = ({ messagesBySpace, hasMore }: ChatState, spaceId: string, [oldest]: ChatMessage[]) =>
  hasMore[spaceId] !== undefined && Boolean(messagesBySpace[spaceId]?.some(({ id }) => id === oldest?.id));

export const messageActions = (set: SetChat, get: GetChat): MessageActions => {
  const change = (spaceId: string, merge: (list: ChatMessage[]) => ChatMessage[]) =>
    set((state) => withMessages(state, spaceId, merge));

  /** Changes a message before the server has agreed, and takes the change back when it does not. */
  async function foresee(
    spaceId: string,
    id: string,
    alter: (message: ChatMessage) => ChatMessage,
    ask: () => Promise<unknown>,
  ) {
    // A message that is not loaded gives undefined here. Both swaps then do nothing, but the
    // request is still made.
    const before = get().messagesBySpace[spaceId]?.find((message) => message.id === id);
    const after = before && alter(before);
    // Compares objects, not ids. If an update has replaced the row while the request ran, `after`
    // is no longer in the list, and taking the change back leaves the newer row alone.
    const swap = (from?: ChatMessage, to?: ChatMessage) =>
      from && to && change(spaceId, (list) => list.map((message) => (message === from ? to : message)));
    swap(before, after);
    try {
      await ask();
    } catch (failure) {
      swap(after, before);
      throw failure;
    }
  }

  return {
    loadMessages: async (spaceId, { reset = true } = {}) => {
      set({ roomLoading: spaceId, error: null });
      // Clears the flag only if it still belongs to this space; a room opened in the meantime
      // keeps its own.
      const loaded = () => (get().roomLoading === spaceId ? { roomLoading: null } : {});
      // Awaited before the request, so the fetched page is merged after the recall has finished
      // and not before.
      if (reset) await get().recallMessages(spaceId);
      try {
        const { messages, nextBefore, hasMore } = await apiClient.listChatMessages(spaceId, { limit: NEWEST });
        const page = sortByTime(messages);
        // Without a reset, the page's oldest message decides. If messages 1 to 90 are loaded and
        // the page brings 45 to 94, number 45 is known, so everything stays and the cursors still
        // point before 1. If it brings 101 to 150, something may be missing between, so the list
        // and its cursors start again from the page. Unsent messages and those newer than the page
        // survive either way.
        set((state) => ({
          ...(!reset && joins(state, spaceId, page)
            ? withMessages(state, spaceId, (list) => mergeLists(page, list))
            : {
                ...withMessages(state, spaceId, (list) => mergeNewestPage(list, page)),
                nextBefore: { ...state.nextBefore, [spaceId]: nextBefore },
                hasMore: { ...state.hasMore, [spaceId]: hasMore },
              }),
          ...loaded(),
        }));
        void get().rememberMessages(spaceId);
        const newest = page.at(-1);
        if (newest) await get().markRead(spaceId, newest.id);
      } catch (failure) {
        set({ ...loaded(), error: getApiErrorMessage(failure, 'Could not load messages.') });
      }
    },

    loadOlder: async (spaceId) => {
      const state = get();
      const before = state.nextBefore[spaceId];
      // Stops when there is no cursor, nothing older remains or this space is already fetching, so
      // repeated scroll events do not ask for the same page twice.
      if (!before || !state.hasMore[spaceId] || state.roomLoadingMore === spaceId) return;
      set({ roomLoadingMore: spaceId });
      const page = await apiClient.listChatMessages(spaceId, { limit: OLDER, before }).catch(() => null);
      // A newer first page has begun the list anew: these messages would leave a gap.
      const follows = get().nextBefore[spaceId] === before;
      // After a failure the list and cursor stay, so the next call asks for the same page. Here
      // the loaded list goes first into `mergeLists` and wins over the older page, while
      // `loadMessages` lets the fresh page win.
      set((now) => ({
        ...(page &&
          follows && {
            ...withMessages(now, spaceId, (list) => mergeLists(list, page.messages)),
            nextBefore: { ...now.nextBefore, [spaceId]: page.nextBefore },
            hasMore: { ...now.hasMore, [spaceId]: page.hasMore },
          }),
        ...(now.roomLoadingMore === spaceId && { roomLoadingMore: null }),
      }));
    },

    loadPins: async (spaceId) => {
      const pins = await apiClient.listChatPins(spaceId).catch(() => null);
      if (pins) set(({ pinsBySpace }) => ({ pinsBySpace: { ...pinsBySpace, [spaceId]: pins } }));
    },

    saveDraft: (spaceId, text) => set(({ drafts }) => ({ drafts: { ...drafts, [spaceId]: text } })),

    sendMessage: (spaceId, text, { attachments, replyToId, replyPreview } = {}) => {
      const body = text.trim();
      // Attachments may go without text, but blank text alone is dropped.
      if (!body && !attachments?.length) return;
      const message = { spaceId, clientMessageId: genClientMessageId(), body, attachments, replyToId, replyPreview };
      // The row and the queued message share one `clientMessageId`, by which `upsertMessage` later
      // finds the row and puts the server's form in its place. With the id "a1" the row is called
      // "temp_a1" until then.
      const row = unsentMessage(get().currentUserId, message);
      set((state) => ({
        ...withMessages(state, spaceId, (list) => upsertMessage(list, row)),
        ...withSpace(state, spaceId, () => ({
          lastMessageAt: row.createdAt,
          lastMessagePreview: messagePreview(row),
          unread: 0,
        })),
      }));
      enqueueSend(message);
    },

    retryFailed: (spaceId, clientMessageId) => {
      const row = get().messagesBySpace[spaceId]?.find((message) => message.clientMessageId === clientMessageId);
      if (!row) return;
      // The same `clientMessageId` is used again, so the retry stays on its row instead of adding
      // a second. The rest of the message is rebuilt from that row, including the quote, which
      // `unsentMessage` has cut to 200 characters.
      change(spaceId, (list) => list.map(withStatus(clientMessageId, 'sending')));
      const { body, replyToId, attachments, replyToBody, replyToSenderId, replyToSenderName } = row;
      const replyPreview = {
        body: replyToBody ?? '',
        senderId: replyToSenderId ?? '',
        senderName: replyToSenderName ?? '',
      };
      enqueueSend({ spaceId, clientMessageId, body, replyToId, attachments, replyPreview });
    },

    editMessage: async (spaceId, id, text) => {
      const body = text.trim();
      if (!body) return;
      const alter = (message: ChatMessage) => ({ ...message, body, editedAt: new Date().toISOString() });
      // On success the server's form replaces the foreseen one, so its own edit time is what
      // remains.
      await foresee(spaceId, id, alter, async () =>
        get().applyMessageUpdate(spaceId, await apiClient.editChatMessage(spaceId, id, body)),
      );
    },
    deleteMessage: (spaceId, id) => foresee(spaceId, id, tombstone, () => apiClient.deleteChatMessage(spaceId, id)),

    react: async (spaceId, id, emoji) => {
      const message = await apiClient.reactChatMessage(spaceId, id, emoji).catch(() => null);
      if (message) get().applyMessageUpdate(spaceId, message);
    },
    pin: async (spaceId, id, pinned) => {
      const message = await apiClient.pinChatMessage(spaceId, id, pinned).catch(() => null);
      if (!message) return;
      get().applyMessageUpdate(spaceId, message);
      // The pinned list is kept apart from the messages, so updating the message alone would leave
      // it stale.
      await get().loadPins(spaceId);
    },
    toggleStar: async (spaceId, id) => {
      const answer = await apiClient.toggleChatSave(spaceId, id).catch(() => null);
      if (!answer) return false;
      set((state) => withMessage(state, { id, spaceId }, (message) => ({ ...message, saved: answer.saved })));
      return answer.saved;
    },
    forward: async (sourceSpaceId, messageIds, targetSpaceIds) => {
      const { forwarded } = await apiClient.forwardChatMessages({ sourceSpaceId, messageIds, targetSpaceIds });
      // Not awaited: the count is returned without waiting for the space list to reload.
      void get().loadSpaces({ silent: true });
      return forwarded;
    },

    markRead: async (spaceId, messageId) => {
      // Taken before the request, so that only these are subtracted. With 3 unread at the start
      // and 2 arriving meanwhile, 5 becomes 2. If `sendMessage` has set the count to 0 by then,
      // the lower limit keeps it from becoming -3.
      const seen = get().spaces.find(({ id }) => id === spaceId)?.unread ?? 0;
      try {
        await apiClient.markChatRead(spaceId, messageId);
        // What has come since is still unread.
        set((state) => withSpace(state, spaceId, ({ unread }) => ({ unread: Math.max(0, unread - seen) })));
      } catch {
        // The next mark covers this one.
      }
    },
  };
};
