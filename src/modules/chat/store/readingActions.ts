import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { isUndecided } from '@/api/http';
import type { ChatMessagePage } from '@/shared/chat';
import { askNewest } from '@/ui/loading/askNewest';

import type { GetChat, ReadingActions } from './actions';
import { isUnsent, mergeLists, sortByTime, withNews } from './merge';
import { leavesGap, withNewestPage } from './newestPage';
import { EMPTY_MESSAGES, type SetChat, withMessages, withNewsDue, withSpace } from './state';

const NEWEST = 50;
const MOST = 200;
const OLDER = 40;
/** How long to wait before asking again, by how often it has failed. */
const pauseAfter = (failures: number) => Math.min(8000, 1000 * 2 ** failures);

async function ask(spaceId: string, limit: number): Promise<ChatMessagePage> {
  const page = await apiClient.listChatMessages(spaceId, { limit });
  return { ...page, messages: sortByTime(page.messages) };
}

export const readingActions = (set: SetChat, get: GetChat): ReadingActions => {
  let failures = 0;
  let pages = 0;
  /** Asks for the newest page again later: without it there is a gap in the room that nobody would notice. */
  const askAgainLater = (spaceId: string, due?: object) =>
    setTimeout(() => {
      const { newsDue, activeSpaceId, loadMessages } = get();
      if (newsDue[spaceId] === due && activeSpaceId === spaceId) void loadMessages(spaceId, { reset: false });
    }, pauseAfter(failures++));
  /** Tells the server what was read, and gives whether that has arrived. */
  const mark = async (spaceId: string, messageId: string) => {
    set(({ readTo }) => ({ readTo: { ...readTo, [spaceId]: messageId } }));
    const failure = await apiClient.markChatRead(spaceId, messageId).then(
      () => null,
      (reason: unknown) => reason,
    );
    if (!isUndecided(failure) && get().readTo[spaceId] === messageId)
      set(({ readTo }) => ({ readTo: { ...readTo, [spaceId]: undefined } }));
    return !failure;
  };
  return {
    loadMessages: async (spaceId, { reset = true } = {}) => {
      const isComplete = get().hasMore[spaceId] !== undefined && !get().newsDue[spaceId];
      set((state) => ({ roomLoading: spaceId, error: null, ...withNewsDue(state, [spaceId]) }));
      const due = get().newsDue[spaceId];
      /** Whether nothing has been missed since, and no later request asks for the same. */
      const isNewest = () => get().newsDue[spaceId] === due;
      const loaded = () => (get().roomLoading === spaceId ? { roomLoading: null } : {});
      if (reset) await get().recallMessages(spaceId);
      const known = () => get().messagesBySpace[spaceId] ?? EMPTY_MESSAGES;
      const [asked, pagesBefore] = [known(), pages];
      if (get().activeSpaceId === spaceId) void get().loadPins(spaceId);
      try {
        // A lost connection has not told either what has become of the messages further up.
        let given = await ask(spaceId, !reset && !isComplete && asked.length > NEWEST ? MOST : NEWEST);
        // Whoever reads further up keeps their place if a longer page reaches it.
        if (!reset && leavesGap(get(), spaceId, given)) given = await ask(spaceId, MOST);
        // A late page may be older than what is there, but it is better than none.
        if (!isNewest() && get().hasMore[spaceId] !== undefined) return;
        // What another page has brought meanwhile is no news.
        const messages = pages++ === pagesBefore ? withNews(given.messages, known(), asked) : given.messages;
        const newest = messages.at(-1);
        if (isComplete && newest && !known().some(({ id }) => id === newest.id)) get().expectToHear(newest);
        set((state) => ({
          ...withNewestPage(state, spaceId, { ...given, messages }, reset),
          ...(isNewest() && { newsDue: { ...state.newsDue, [spaceId]: undefined } }),
          ...loaded(),
        }));
        failures = 0;
        void get().rememberMessages(spaceId);
        // Only an open room counts as read: home shows a part of the messages, too.
        const last = known().findLast((message) => !isUnsent(message)); // It may have come live meanwhile.
        if (last && get().activeSpaceId === spaceId) await get().markRead(spaceId, last.id);
      } catch (failure) {
        if (!isNewest()) return;
        const { activeSpaceId } = get();
        const isElsewhere = activeSpaceId !== null && activeSpaceId !== spaceId;
        set({ ...loaded(), ...(!isElsewhere && { error: getApiErrorMessage(failure, 'Could not load messages.') }) });
        askAgainLater(spaceId, due);
      }
    },

    loadOlder: async (spaceId) => {
      const state = get();
      const before = state.nextBefore[spaceId];
      if (!before || !state.hasMore[spaceId] || state.roomLoadingMore === spaceId) return;
      set({ roomLoadingMore: spaceId });
      const page = await apiClient.listChatMessages(spaceId, { limit: OLDER, before }).catch(() => null);
      // A newer first page has begun the list anew, so this older one would leave a gap.
      const follows = get().nextBefore[spaceId] === before;
      set((now) => ({
        ...(page &&
          follows && {
            ...withMessages(now, spaceId, (list) => mergeLists(page.messages, list)),
            nextBefore: { ...now.nextBefore, [spaceId]: page.nextBefore },
            hasMore: { ...now.hasMore, [spaceId]: page.hasMore },
          }),
        ...(now.roomLoadingMore === spaceId && { roomLoadingMore: null }),
      }));
    },

    missNews: () => {
      const { activeSpaceId, loadMessages } = get();
      set((state) => withNewsDue(state, Object.keys(state.hasMore)));
      if (activeSpaceId) void loadMessages(activeSpaceId, { reset: false });
    },

    loadPins: async (spaceId) => {
      const shown = () => get().pinsBySpace[spaceId];
      const pins = await askNewest(shown, () => apiClient.listChatPins(spaceId)).catch(() => null);
      if (pins) set(({ pinsBySpace }) => ({ pinsBySpace: { ...pinsBySpace, [spaceId]: pins } }));
    },

    markRead: async (spaceId, messageId) => {
      if (get().newsDue[spaceId]) return;
      const seen = get().spaces.find(({ id }) => id === spaceId)?.unread ?? 0;
      const count = (more: number) =>
        set((state) => withSpace(state, spaceId, ({ unread }) => ({ unread: unread + more })));
      // It counts at once: the answer could come after news of what is unread since.
      count(-seen);
      if (!(await mark(spaceId, messageId))) count(seen);
    },

    repeatMarks: async () => {
      await Promise.all(Object.entries(get().readTo).map(([spaceId, newest]) => newest && mark(spaceId, newest)));
    },
  };
};
