import { createPersonalStore, onPersonChange } from '@/session/person';
import { keepState } from '@/session/unfinished';

import type { ChatStore } from './actions';
import { markActions } from './markActions';
import { mergeActions } from './mergeActions';
import { registerChatOutboxHandlers } from './outboxWorker';
import { readingActions } from './readingActions';
import { sessionActions } from './sessionActions';
import { spaceActions } from './spaceActions';
import { NOBODYS_CHAT } from './state';
import { writingActions } from './writingActions';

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

const written = (drafts: ChatStore['drafts']) =>
  Object.fromEntries(Object.entries(drafts).filter(([, text]) => text?.trim()));

keepState('chat', useChatStore, ({ drafts, draftFiles }) => ({ drafts: written(drafts), draftFiles }));
