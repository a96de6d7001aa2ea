import { createPersonalStore, onPersonChange } from '@/session/person';

import { type MergeActions, mergeActions } from './mergeActions';
import { type MessageActions, messageActions } from './messageActions';
import { registerChatOutboxHandlers } from './outboxWorker';
import { type SessionActions, sessionActions } from './sessionActions';
import { type SpaceActions, spaceActions } from './spaceActions';
import { type ChatState, NOBODYS_CHAT } from './state';

export type ChatStore = ChatState & SessionActions & MergeActions & SpaceActions & MessageActions;

/** All that is known here of a person's chats. */
export const useChatStore = createPersonalStore<ChatStore>((set, get) => ({
  ...NOBODYS_CHAT,
  ...sessionActions(set, get),
  ...mergeActions(set, get),
  ...spaceActions(set, get),
  ...messageActions(set, get),
}));

const chat = useChatStore.getState;

registerChatOutboxHandlers({
  reconcileOptimistic: (...confirmed) => chat().reconcileOptimistic(...confirmed),
  applyMessageUpdate: (...changed) => chat().applyMessageUpdate(...changed),
  markSendFailed: (...refused) => chat().markSendFailed(...refused),
});

onPersonChange(() => void chat().setCurrentUser(null));
