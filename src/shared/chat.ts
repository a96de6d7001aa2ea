export const CHAT_VISIBILITIES = ['public', 'private'] as const;

export const CHAT_NOTIFY_LEVELS = ['all', 'mentions', 'none'] as const;
export type ChatNotifyLevel = (typeof CHAT_NOTIFY_LEVELS)[number];

/** A channel, a conversation of two, or one of a few people, as the person who asks sees it. */
export type ChatSpace = {
  id: string;
  kind: 'channel' | 'dm' | 'group_dm';
  /** The name. Channels always have one. */
  name: string | null;
  description: string | null;
  topic: string | null;
  visibility: (typeof CHAT_VISIBILITIES)[number];
  memberIds: string[];
  memberCount: number;
  isMember: boolean;
  isManager: boolean;
  archived: boolean;
  lastMessageAt: string | null;
  lastMessagePreview: string | null;
  unread: number;
  notifyLevel: ChatNotifyLevel;
  createdAt: string;
};

/** An uploaded file. The key names its place in the server's store. */
export type ChatAttachment = { id: string; key: string; filename: string; size: number; contentType: string };

export type ChatMessage = {
  id: string;
  spaceId: string;
  senderId: string;
  senderName: string;
  /** The text. It is empty when the message is only a file, or deleted. */
  body: string;
  threadId: string | null;
  attachments: ChatAttachment[];
  mentions: string[];
  /** Who reacted with which emoji. */
  reactions: Record<string, string[]>;
  editedAt: string | null;
  deletedAt: string | null;
  createdAt: string;
  /** The id that the message had before it reached the server. */
  clientMessageId: string | null;
  replyToId: string | null;
  replyToBody: string | null;
  replyToSenderId: string | null;
  replyToSenderName: string | null;
  isForwarded: boolean;
  forwardedFromName: string | null;
  saved: boolean;
  pinned: boolean;
  replyCount: number;
  /** The state of sending, only on the device that sends the message, until the server has it. */
  _status?: 'sending' | 'failed';
  /** Why the server has refused the message. */
  _refusal?: string;
};

/** What the list of chats says of a message. */
export function messagePreview({ body, deletedAt }: Pick<ChatMessage, 'body' | 'deletedAt'>) {
  if (deletedAt) return 'Message deleted';
  return body.slice(0, 120) || '📎 Attachment';
}

/** How many messages a search gives, the newest first. */
export const MOST_FOUND = 100;

/** Messages up to a moment. "nextBefore" asks for the ones before them. */
export type ChatMessagePage = { messages: ChatMessage[]; nextBefore: string | null; hasMore: boolean };
