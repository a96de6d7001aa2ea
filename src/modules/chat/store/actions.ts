import type { ChatAttachment, ChatMessage, ChatNotifyLevel, ChatSpace } from '@/shared/chat';
import type { CreateSpace, OpenDm, UpdateSpace } from '@/shared/requests';

import type { ReplyPreview } from './outboxStorage';
import type { ChatFilter, ChatState, MembersNews } from './state';

export type SessionActions = {
  /** Says whose chats these are, or that they are nobody's. Ends when what waits to be sent is known. */
  setCurrentUser: (userId: string | null) => Promise<void>;
  hydrateFromCache: () => Promise<void>;
  bootstrapRealtime: () => void;
  setActiveSpace: (spaceId: string | null) => void;
  /** Lets the others in the space see that this person writes. */
  emitTyping: (spaceId: string) => void;
  teardown: () => void;
};

export type MergeActions = {
  /** Brings back what this device keeps of a space: its last messages, and those that wait to be sent. */
  recallMessages: (spaceId: string) => Promise<void>;
  /** Keeps them on this device, but for one that the person has taken back. */
  rememberMessages: (spaceId: string, gone?: string) => Promise<void>;
  /** The server has a message that this person wrote. */
  reconcileOptimistic: (spaceId: string, clientMessageId: string, message: ChatMessage) => void;
  markSendFailed: (spaceId: string, clientMessageId: string, refusal: string) => void;
  applyIncomingMessage: (message: ChatMessage) => void;
  applyMessageUpdate: (spaceId: string, message: ChatMessage) => void;
  applyMessageDelete: (spaceId: string, messageId: string) => void;
  applyMembers: (news: MembersNews) => void;
};

/** What changes a space tells the caller when it fails; what only loads keeps quiet, but for the list itself. */
export type SpaceActions = {
  setFilter: (filter: ChatFilter) => void;
  loadSpaces: (options?: { silent?: boolean }) => Promise<void>;
  /** How a space is by now, also one that the list does not hold. */
  loadSpace: (spaceId: string) => Promise<void>;
  refreshAll: () => Promise<void>;
  loadDirectory: () => Promise<void>;
  loadPresence: () => Promise<void>;
  loadBrowse: () => Promise<void>;
  createChannel: (input: CreateSpace) => Promise<ChatSpace>;
  joinChannel: (spaceId: string) => Promise<ChatSpace>;
  openDm: (input: OpenDm) => Promise<ChatSpace>;
  updateSpace: (spaceId: string, changes: UpdateSpace) => Promise<ChatSpace>;
  addMembers: (spaceId: string, userIds: string[]) => Promise<ChatSpace>;
  removeMember: (spaceId: string, userId: string) => Promise<ChatSpace>;
  leaveSpace: (spaceId: string) => Promise<void>;
  /** Nobody archives a channel in which somebody has written since the person looked. */
  archiveSpace: (space: ChatSpace) => Promise<void>;
  setNotify: (spaceId: string, level: ChatNotifyLevel) => Promise<ChatNotifyLevel>;
};

export type ReadingActions = {
  /** Begins with the newest page. Without a reset, older ones stay where they are, for whoever reads there. */
  loadMessages: (spaceId: string, options?: { reset?: boolean }) => Promise<void>;
  loadOlder: (spaceId: string) => Promise<void>;
  loadPins: (spaceId: string) => Promise<void>;
  markRead: (spaceId: string, messageId: string) => Promise<void>;
};

type SendOptions = { attachments?: ChatAttachment[]; replyToId?: string; replyPreview?: ReplyPreview };

export type WritingActions = {
  saveDraft: (spaceId: string, text: string) => void;
  saveDraftFiles: (spaceId: string, change: (files: ChatAttachment[]) => ChatAttachment[]) => void;
  sendMessage: (spaceId: string, text: string, options?: SendOptions) => void;
  retryFailed: (spaceId: string, clientMessageId: string) => void;
  /** Shows at once. When it fails, the old text stands again and the caller hears of it. */
  editMessage: (spaceId: string, messageId: string, text: string) => Promise<void>;
  /** As editMessage. One that still waits to be sent never goes out. */
  deleteMessage: (spaceId: string, messageId: string) => Promise<void>;
  /** How many messages were sent. */
  forward: (sourceSpaceId: string, messageIds: string[], targetSpaceIds: string[]) => Promise<number>;
};

/** What people do with a message that stands there. Where it fails, nothing changes, and they are told. */
export type MarkActions = {
  /** Reacts, or takes the same reaction back. */
  react: (spaceId: string, messageId: string, emoji: string) => Promise<void>;
  pin: (spaceId: string, messageId: string, pinned: boolean) => Promise<void>;
  /** Whether the message has a star now. */
  toggleStar: (spaceId: string, messageId: string) => Promise<boolean>;
};

export type ChatStore = ChatState &
  SessionActions &
  MergeActions &
  SpaceActions &
  ReadingActions &
  WritingActions &
  MarkActions;

export type GetChat = () => ChatStore;
