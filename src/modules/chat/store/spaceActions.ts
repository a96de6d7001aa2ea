import { apiClient } from '@/api/client';
import { getApiErrorMessage, ifThere } from '@/api/errors';
import { without } from '@/shared/basics/lists';
import type { ChatSpace } from '@/shared/chat';
import { latestOnly } from '@/ui/loading/latestOnly';

import { sortSpacesByActivity, timeOf } from '../format';
import type { GetChat, SpaceActions } from './actions';
import { saveCachedSpaces } from './cache';
import { type ChatState, type SetChat, withSpace } from './state';

/** Merges the server's list with what has been heard or read here since it was asked for. */
const upToDate =
  ({ spaces, activeSpaceId }: ChatState, asked: ChatSpace[]) =>
  (space: ChatSpace): ChatSpace => {
    const known = spaces.find(({ id }) => id === space.id);
    const { notifyLevel, ...last } = known && !asked.includes(known) ? known : space;
    if (space.id === activeSpaceId) return { ...space, notifyLevel, unread: 0 };
    if (timeOf(last.lastMessageAt) <= timeOf(space.lastMessageAt)) return { ...space, notifyLevel };
    const { lastMessageAt, lastMessagePreview, unread } = last;
    return { ...space, notifyLevel, lastMessageAt, lastMessagePreview, unread };
  };

export const spaceActions = (set: SetChat, get: GetChat): SpaceActions => {
  const startLoad = latestOnly();

  const addSpace = async (asked: Promise<ChatSpace>) => {
    const space = await asked;
    set(({ spaces }) => ({ spaces: sortSpacesByActivity([space, ...without(spaces, space.id)]) }));
    return space;
  };
  const replaceSpace = async (asked: Promise<ChatSpace>) => {
    const space = await asked;
    set((state) => withSpace(state, space.id, () => space));
    return space;
  };
  /** Changes the state with an answer, where there is one. */
  const take = async <Answer>(asked: Promise<Answer>, change: (answer: Answer) => Partial<ChatState>) => {
    const answer = await asked.catch(() => null);
    if (answer) set(change(answer));
  };

  return {
    setFilter: (filter) => set({ filter }),

    loadSpaces: async ({ silent = false } = {}) => {
      const isNewest = startLoad();
      const { spaces: asked } = get();
      if (!silent) set({ loading: true, error: null });
      try {
        await get().repeatMarks(); // What has been read must not come back as unread.
        const answer = await apiClient.listChatSpaces();
        if (!isNewest()) return;
        set((state) => ({
          spaces: sortSpacesByActivity([
            ...answer.map(upToDate(state, asked)),
            ...state.spaces.filter(({ archived }) => archived), // The list leaves archived spaces out, and a search opens them.
          ]),
          areSpacesKnown: true,
          loading: false,
          error: null,
        }));
        saveCachedSpaces(get().spaces);
      } catch (failure) {
        if (isNewest()) set({ loading: false, error: getApiErrorMessage(failure, 'Could not load chats.') });
      }
    },

    loadSpace: (spaceId) => {
      const { spaces: asked } = get();
      return take(apiClient.getChatSpace(spaceId), (space) => ({
        spaces: sortSpacesByActivity([upToDate(get(), asked)(space), ...without(get().spaces, spaceId)]),
      }));
    },

    refreshAll: async () => {
      const { loadSpaces, loadDirectory, loadPresence } = get();
      set({ refreshing: true });
      await Promise.all([loadSpaces({ silent: true }), loadDirectory(), loadPresence()]);
      set({ refreshing: false });
    },

    loadDirectory: async () => {
      set({ directoryError: null });
      try {
        const members = await apiClient.listDirectoryMembers();
        set({
          directory: members.filter(({ status }) => status === 'active'),
          absent: members.filter(({ status }) => status !== 'active'),
        });
      } catch (failure) {
        set({ directoryError: getApiErrorMessage(failure, 'Could not load people.') });
      }
    },
    loadPresence: () => take(apiClient.chatPresence(), (presenceIds) => ({ presenceIds })),
    loadBrowse: () => take(apiClient.browseChatSpaces(), (browse) => ({ browse })),

    createChannel: (input) => addSpace(apiClient.createChatSpace(input)),
    // One that could not be joined is no longer offered either.
    joinChannel: (spaceId) => addSpace(apiClient.joinChatSpace(spaceId)).finally(() => void get().loadBrowse()),
    openDm: (input) => addSpace(apiClient.openChatDm(input)),
    updateSpace: (spaceId, changes) => replaceSpace(apiClient.updateChatSpace(spaceId, changes)),
    addMembers: (spaceId, userIds) => replaceSpace(apiClient.addChatMembers(spaceId, userIds)),
    removeMember: (spaceId, userId) => replaceSpace(apiClient.removeChatMember(spaceId, userId)),

    leaveSpace: async (spaceId) => {
      await apiClient.leaveChatSpace(spaceId).catch(ifThere);
      set(({ spaces }) => ({ spaces: without(spaces, spaceId) }));
    },
    archiveSpace: async ({ id: spaceId, lastMessageAt }) => {
      await apiClient.archiveChatSpace(spaceId, { lastMessageAt });
      set(({ spaces, browse }) => ({ spaces: without(spaces, spaceId), browse: without(browse, spaceId) }));
      saveCachedSpaces(get().spaces);
    },
    setNotify: async (spaceId, wanted) => {
      const { level } = await apiClient.setChatNotifyPref(spaceId, wanted);
      set((state) => withSpace(state, spaceId, () => ({ notifyLevel: level })));
      return level;
    },
  };
};
