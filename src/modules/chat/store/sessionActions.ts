import type { Socket } from 'socket.io-client';

import type { ChatMessage } from '@/shared/chat';

import { timeOf } from '../format';
import type { GetChat, SessionActions } from './actions';
import { loadCachedSpaces, setChatCacheUser } from './cache';
import { inGroups } from './inGroups';
import { useChatOutboxStore } from './outbox';
import { initChatOutbox, resumeChatOutbox } from './outboxWorker';
import {
  connectChatSocket,
  disconnectChatSocket,
  emitTyping,
  joinChatSpace,
  leaveChatSpace,
  reopenChatSocket,
} from './socket';
import { EMPTY_TYPING, NOBODYS_CHAT, type SetChat } from './state';

/** How often the screen follows a rush of messages, in milliseconds. */
const RUSH = 120;
/** How long a message may take to come by the connection that the server has already given by other ways. */
const ECHO = 2000;
const TYPING_CHECK = 4000;
const TYPING_LASTS = 3500;

type Typing = { spaceId?: string; userId?: string; name?: string };
type Presence = { userId?: string; online?: boolean };

export const sessionActions = (set: SetChat, get: GetChat): SessionActions => {
  /** The connection that the store listens to. */
  let heard: Socket | null = null;

  const showTyping = ({ spaceId, userId, name }: Typing) => {
    if (!spaceId || !userId || userId === get().currentUserId) return;
    const typing = () => get().typingBySpace[spaceId] ?? EMPTY_TYPING;
    const show = (entries: typeof EMPTY_TYPING) =>
      set(({ typingBySpace }) => ({ typingBySpace: { ...typingBySpace, [spaceId]: entries } }));
    const others = typing().filter((entry) => entry.userId !== userId);
    show([...others, { userId, name: name || 'Someone', at: Date.now() }]);
    setTimeout(() => {
      const isOver = (entry: (typeof EMPTY_TYPING)[number]) =>
        entry.userId === userId && Date.now() - entry.at >= TYPING_LASTS;
      if (typing().some(isOver)) show(typing().filter((entry) => !isOver(entry)));
    }, TYPING_CHECK);
  };

  const showPresence = ({ userId, online }: Presence) => {
    if (!userId || get().presenceIds.includes(userId) === Boolean(online)) return;
    set(({ presenceIds }) => ({
      presenceIds: online ? [...presenceIds, userId] : presenceIds.filter((id) => id !== userId),
    }));
  };

  /** Asks for what has happened before this connection stood, unless it has brought that along. */
  const catchUp = ({ recovered }: Socket) => {
    const { error, missNews, loadSpaces, loadPresence } = get();
    resumeChatOutbox();
    missNews();
    if (recovered && !error) return;
    void loadSpaces({ silent: true });
    void loadPresence();
  };

  return {
    setCurrentUser: async (userId) => {
      const before = get().currentUserId;
      setChatCacheUser(userId);
      if (userId && userId === before) return;
      if (before || !userId) get().teardown();
      set({ currentUserId: userId });
      await useChatOutboxStore.getState().setUser(userId);
      if (!userId || get().currentUserId !== userId) return;
      const spaceIds = new Set(useChatOutboxStore.getState().ops.map(({ spaceId }) => spaceId));
      await Promise.all([...spaceIds].map(get().recallMessages));
      initChatOutbox();
    },

    hydrateFromCache: async () => {
      const userId = get().currentUserId;
      const spaces = await loadCachedSpaces();
      // The server's answer may be there already, and counts more than the cache.
      if (spaces?.length && get().spaces.length === 0 && get().currentUserId === userId) set({ spaces });
    },

    bootstrapRealtime: () => {
      const socket = connectChatSocket();
      if (socket === heard) return;
      heard = socket;
      const { applyIncomingMessage, applyMessageUpdate, applyMessageDelete, applyMembers, applySpaceNews } = get();
      const soon = inGroups(RUSH);
      const on = <News>(event: string, show: (news: News) => void) =>
        socket.on(event, (news: News) => soon(() => socket === heard && show(news)));
      on('connect', () => catchUp(socket));
      on('message', applyIncomingMessage);
      on('message:update', (message: ChatMessage) => {
        if (message.spaceId) applyMessageUpdate(message.spaceId, message);
      });
      on('message:delete', ({ id, spaceId }: Partial<ChatMessage>) => {
        const space = spaceId ?? get().activeSpaceId;
        if (id && space) applyMessageDelete(space, id);
      });
      on('members', applyMembers);
      on('space', applySpaceNews);
      on('typing', showTyping);
      on('presence', showPresence);
    },

    setActiveSpace: (spaceId) => {
      const { activeSpaceId, bootstrapRealtime } = get();
      if (activeSpaceId && activeSpaceId !== spaceId) leaveChatSpace(activeSpaceId);
      set({ activeSpaceId: spaceId, comings: null });
      if (!spaceId) return;
      bootstrapRealtime();
      joinChatSpace(spaceId);
      void get().loadSpace(spaceId);
    },

    emitTyping,

    expectToHear: ({ createdAt }) => {
      const connection = heard?.id;
      setTimeout(() => {
        if (connection !== heard?.id || timeOf(get().heardTo) >= timeOf(createdAt)) return;
        reopenChatSocket();
        get().missNews();
      }, ECHO);
    },

    teardown: () => {
      disconnectChatSocket();
      heard = null;
      set(NOBODYS_CHAT);
    },
  };
};
