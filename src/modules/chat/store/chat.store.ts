import { createPersonalStore, onPersonChange } from '@/session/person';
import { type MarkActions, markActions } from './markActions';
import { type MergeActions, mergeActions } from './mergeActions';
import { registerChatOutboxHandlers } from './outboxWorker';
import { type ReadingActions, readingActions } from './readingActions';
import { type SessionActions, sessionActions } from './sessionActions';
import { type SpaceActions, spaceActions } from './spaceActions';
import { type ChatState, NOBODYS_CHAT } from './state';
import { type WritingActions, writingActions } from './writingActions';

export type ChatStore = ChatState &
  SessionActions &
  MergeActions &
  SpaceActions &
  ReadingActions &
  WritingActions &
  MarkActions;

/** All that is known here of a person's chats. */
export const useChatStore = createPersonalStore<ChatStore>((set, get) => ({
  ...NOBODYS_CHAT,
  ...sessionActions(set, get),
  ...mergeActions(set, get),
  ...spaceActions(set, get),
  ...readingActions(set, get),
  ...writingActions(set, get),
  ...markActions(set, get),
}));

const chat = useChatStore.getState;

registerChatOutboxHandlers({
  reconcileOptimistic: (...confirmed) => chat().reconcileOptimistic(...confirmed),
  applyMessageUpdate: (...changed) => chat().applyMessageUpdate(...changed),
  markSendFailed: (...refused) => chat().markSendFailed(...refused),
});

onPersonChange(() => void chat().setCurrentUser(null));
