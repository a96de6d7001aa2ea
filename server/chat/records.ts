import type { ChatAttachment, ChatMessage, ChatNotifyLevel, ChatSpace } from '@/shared';

import type { Org } from '../core/store';

export type StoredSpace = Pick<
  ChatSpace,
  'id' | 'kind' | 'name' | 'description' | 'topic' | 'visibility' | 'archived' | 'createdAt'
>;

/** One for each person in each space. */
export type Membership = {
  id: string;
  spaceId: string;
  userId: string;
  isManager: boolean;
  notifyLevel: ChatNotifyLevel;
  /** Others' messages since then are unread. */
  unreadFrom: string;
};

export type StoredMessage = Omit<ChatMessage, 'saved' | '_status' | '_refusal'> & { pinnedAt: string | null };

/** A message that a person has saved. */
type Star = { id: string; userId: string; messageId: string; savedAt: string };

/** A file that waits for the message it goes with. */
type Upload = ChatAttachment & { ownerId: string; spaceId: string };

export const spaces = (org: Org) => org.records<StoredSpace>('chat-space');
export const memberships = (org: Org) => org.records<Membership>('chat-membership');
export const messages = (org: Org) => org.records<StoredMessage>('chat-message');
export const stars = (org: Org) => org.records<Star>('chat-star');
export const uploads = (org: Org) => org.records<Upload>('chat-upload');

export const newestMessage = (org: Org, spaceId: string): StoredMessage | undefined =>
  messages(org).where({ spaceId }, { by: 'createdAt', descending: true, limit: 1 })[0];

export const membersOf = (org: Org, spaceId: string) =>
  memberships(org)
    .where({ spaceId })
    .map(({ userId }) => userId);
