import type { ChatAttachment, ChatMessage, ChatNotifyLevel, ChatSpace } from '@/shared/chat';
import type { CreateSpace, OpenDm, UpdateSpace } from '@/shared/requests';

import type { ReplyPreview } from './outboxStorage';
import type { ChatFilter, ChatState, MembersNews, SpaceNews } from './state';

export type SessionActions = {
  /** Sets whose chats these are, or nobody's. It ends when the outbox has been read. */
  setCurrentUser: (userId: string | null) => Promise<void>;
  hydrateFromCache: () => Promise<void>;
  bootstrapRealtime: () => void;
  setActiveSpace: (spaceId: string | null) => void;
  /** Lets the others in the space see that this person writes. */
  emitTyping: (spaceId: string) => void;
  /** Replaces the connection if it does not bring a new message soon: it has died without a word, and missed others, too. */
  expectToHear: (message: ChatMessage) => void;
  teardown: () => void;
};

export type MergeActions = {
  /** Brings back what this device keeps of a space: its last messages, and those that wait to be sent. */
  recallMessages: (spaceId: string) => Promise<void>;
  /** Keeps the messages of a space on this device, but for one that the person has taken back. */
  rememberMessages: (spaceId: string, gone?: string) => Promise<void>;
  /** Puts the server's message in place of the one that this person sent. */
  reconcileOptimistic: (spaceId: string, clientMessageId: string, message: ChatMessage) => void;
  markSendFailed: (spaceId: string, clientMessageId: string, refusal: string) => void;
  applyIncomingMessage: (message: ChatMessage) => void;
  applyMessageUpdate: (spaceId: string, message: ChatMessage) => void;
  applyMessageDelete: (spaceId: string, messageId: string) => void;
  applyMembers: (news: MembersNews) => void;
  applySpaceNews: (news: SpaceNews) => void;
};

/** Actions on spaces. A change that fails is reported to the caller; loading fails quietly, but for the list itself. */
export type SpaceActions = {
  setFilter: (filter: ChatFilter) => void;
  loadSpaces: (options?: { silent?: boolean }) => Promise<void>;
  /** Loads a space as it is by now, also one that the list does not hold. */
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
  /** Archives a channel, unless somebody has written there since the person looked. */
  archiveSpace: (space: ChatSpace) => Promise<void>;
  setNotify: (spaceId: string, level: ChatNotifyLevel) => Promise<ChatNotifyLevel>;
};

export type ReadingActions = {
  /** Loads the newest page. Without a reset, older ones stay where they are, for whoever reads there. */
  loadMessages: (spaceId: string, options?: { reset?: boolean }) => Promise<void>;
  loadOlder: (spaceId: string) => Promise<void>;
  /**
   * Makes the newest messages due wherever some are loaded, since the connection may have missed some, and asks for
   * those of the room in front. The others are asked for when they come to the front.
   */
  missNews: () => void;
  loadPins: (spaceId: string) => Promise<void>;
  markRead: (spaceId: string, messageId: string) => Promise<void>;
  /** Tells the server once more what was read, where it has not heard of it. */
  repeatMarks: () => Promise<void>;
};

type SendOptions = { attachments?: ChatAttachment[]; replyToId?: string; replyPreview?: ReplyPreview };

export type WritingActions = {
  saveDraft: (spaceId: string, text: string) => void;
  saveDraftFiles: (spaceId: string, change: (files: ChatAttachment[]) => ChatAttachment[]) => void;
  sendMessage: (spaceId: string, text: string, options?: SendOptions) => void;
  retryFailed: (spaceId: string, clientMessageId: string) => void;
  /** Changes the text at once. When the server refuses, the old text comes back and the caller hears of it. */
  editMessage: (spaceId: string, messageId: string, text: string) => Promise<void>;
  /** Deletes a message at once, as editMessage changes one. One that still waits to be sent never goes out. */
  deleteMessage: (spaceId: string, messageId: string) => Promise<void>;
  /** Forwards messages, and gives how many were sent. */
  forward: (sourceSpaceId: string, messageIds: string[], targetSpaceIds: string[]) => Promise<number>;
};

/** Marks on messages that the server has. When one fails, nothing changes, and the caller hears of it. */
export type MarkActions = {
  /** Reacts, or takes the same reaction back. */
  react: (spaceId: string, messageId: string, emoji: string) => Promise<void>;
  pin: (spaceId: string, messageId: string, pinned: boolean) => Promise<void>;
  /** Sets or removes a star, and gives whether there is one now. */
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
