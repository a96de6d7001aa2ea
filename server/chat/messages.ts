import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type ChatMessage,
  type ChatMessagePage,
  type chatPageSchema,
  type forwardMessagesSchema,
  memberName,
  messagePreview,
  type SessionUser,
  type sendMessageSchema,
} from '@/shared';
import { cut } from '@/shared/basics/cut';

import { now } from '../core/clock';
import { FileAnswer } from '../core/files';
import { tell } from '../core/live';
import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { digest } from '../core/tokens';
import { membersOf, messages, newestMessage, type StoredMessage, type StoredSpace, stars } from './records';
import { enter } from './spaces';
import { takeUpload } from './uploads';

/** A message as one person sees it: the star is theirs alone. */
export const viewMessage = (org: Org, userId: string, { pinnedAt, ...message }: StoredMessage): ChatMessage => ({
  ...message,
  saved: stars(org).find(`${userId} ${message.id}`) !== undefined,
});

const tellMembers = (org: Org, event: string, message: StoredMessage) =>
  tell(org, membersOf(org, message.spaceId), event, (userId) => viewMessage(org, userId, message));

/** Keeps what has changed of a message, and lets everybody in the conversation see it. */
export function changeMessage(org: Org, user: SessionUser, message: StoredMessage) {
  messages(org).put(message, message.body);
  tellMembers(org, 'message:update', message);
  return viewMessage(org, user.id, message);
}

export function findMessage(org: Org, user: SessionUser, spaceId: string, id: string): StoredMessage {
  enter(org, user, spaceId);
  const isHere = (message: StoredMessage) => message.spaceId === spaceId && !message.deletedAt;
  return messages(org).need(id, 'This message no longer exists.', isHere);
}

export function listMessages(
  org: Org,
  user: SessionUser,
  spaceId: string,
  { limit, before }: output<typeof chatPageSchema>,
): ChatMessagePage {
  enter(org, user, spaceId);
  const below = before ? messages(org).find(before)?.createdAt : undefined;
  const found = messages(org).where({ spaceId }, { by: 'createdAt', descending: true, below, limit: limit + 1 });
  const page = found.slice(0, limit);
  const hasMore = found.length > limit;
  return {
    messages: page.map((message) => viewMessage(org, user.id, message)).reverse(),
    nextBefore: (hasMore && page.at(-1)?.id) || null,
    hasMore,
  };
}

export const listThread = (org: Org, user: SessionUser, spaceId: string, id: string) => {
  const root = findMessage(org, user, spaceId, id);
  const replies = messages(org).where({ threadId: id }, { by: 'createdAt' });
  return [root, ...replies].map((message) => viewMessage(org, user.id, message));
};

/** Refuses what the other one of two people would not read. One who is removed leaves a name, see leaveSpaces. */
function checkSomebodyReads(org: Org, { id, kind, name }: StoredSpace) {
  if (kind !== 'dm') return;
  if (name !== null) refuse(403, 'Nobody would read this: they no longer work here.');
  if (membersOf(org, id).some((memberId) => users(org).find(memberId)?.status === 'disabled'))
    refuse(403, 'Nobody would read this: their account is disabled.');
}

function checkOpen(org: Org, user: SessionUser, spaceId: string) {
  const { space } = enter(org, user, spaceId);
  if (space.archived) refuse(403, 'This channel is archived.');
  checkSomebodyReads(org, space);
}

function post(org: Org, user: SessionUser, spaceId: string, content: Partial<StoredMessage>): StoredMessage {
  checkOpen(org, user, spaceId);
  // Everybody puts messages in the order of their times, so no two in a conversation share one.
  const newest = newestMessage(org, spaceId);
  const earliest = newest ? Date.parse(newest.createdAt) + 1 : 0;
  const message: StoredMessage = {
    id: randomUUID(),
    spaceId,
    senderId: user.id,
    senderName: memberName(user),
    body: '',
    threadId: null,
    attachments: [],
    mentions: [],
    reactions: {},
    editedAt: null,
    deletedAt: null,
    createdAt: new Date(Math.max(now().getTime(), earliest)).toISOString(),
    clientMessageId: null,
    replyToId: null,
    replyToBody: null,
    replyToSenderId: null,
    replyToSenderName: null,
    isForwarded: false,
    forwardedFromName: null,
    pinned: false,
    pinnedAt: null,
    replyCount: 0,
    ...content,
  };
  messages(org).put(message, message.body);
  tellMembers(org, 'message', message);
  return message;
}

function quote(org: Org, spaceId: string, id?: string | null): Partial<StoredMessage> {
  const message = id ? messages(org).find(id) : undefined;
  if (message?.spaceId !== spaceId) return {};
  const { body, deletedAt, senderId, senderName } = message;
  return {
    replyToId: id,
    replyToBody: deletedAt ? messagePreview(message) : cut(body, 200),
    replyToSenderId: senderId,
    replyToSenderName: senderName,
  };
}

/** Sends a message. One that comes again, since its answer got lost, is kept once. */
export function sendMessage(org: Org, user: SessionUser, spaceId: string, input: output<typeof sendMessageSchema>) {
  const { body, threadId, attachments = [], mentions = [], clientMessageId = null, replyToId } = input;
  const [known] = clientMessageId ? messages(org).where({ senderId: user.id, clientMessageId }) : [];
  if (known) return viewMessage(org, user.id, known);

  const root = threadId ? findMessage(org, user, spaceId, threadId) : null;
  const message = post(org, user, spaceId, {
    body,
    threadId: root?.id ?? null,
    attachments: attachments.map(({ id }) => takeUpload(org, user, spaceId, id)),
    mentions,
    clientMessageId,
    ...quote(org, spaceId, replyToId),
  });
  if (root) changeMessage(org, user, { ...root, replyCount: root.replyCount + 1 });
  return viewMessage(org, user.id, message);
}

export function editMessage(org: Org, user: SessionUser, spaceId: string, id: string, body: string) {
  const message = findMessage(org, user, spaceId, id);
  if (message.senderId !== user.id) refuse(403, 'Only its author can change a message.');
  return changeMessage(org, user, { ...message, body, editedAt: now().toISOString() });
}

export function deleteMessage(org: Org, user: SessionUser, spaceId: string, messageId: string, step: object) {
  const { isManager } = enter(org, user, spaceId).membership;
  // A client that never heard that its message arrived knows only the name that it gave it.
  const [mine] = messages(org).where({ senderId: user.id, clientMessageId: messageId });
  const message = messages(org).need(
    mine?.id ?? messageId,
    'This message no longer exists.',
    (one) => one.spaceId === spaceId,
  );
  const { id } = message;
  if (message.deletedAt) return;
  if (message.senderId !== user.id && !isManager) refuse(403, 'Only its author or a manager can delete a message.');
  checkSeen({ body: message.body }, step);
  for (const file of message.attachments) org.files.remove(file.id);
  const rest = { body: '', attachments: [], pinned: false, pinnedAt: null, deletedAt: now().toISOString() };
  const deleted = messages(org).put({ ...message, ...rest }, '');
  for (const answer of messages(org).where({ replyToId: id }))
    changeMessage(org, user, { ...answer, replyToBody: messagePreview(deleted) });
  tell(org, membersOf(org, spaceId), 'message:delete', () => ({ id, spaceId }));
}

/** Copies messages into other conversations, one after the other, and says how many copies there are. */
export function* forwardMessages(
  org: Org,
  user: SessionUser,
  { sourceSpaceId, messageIds, targetSpaceIds }: output<typeof forwardMessagesSchema>,
  wish: string = randomUUID(),
): Generator<void, { forwarded: number }> {
  const originals = messageIds.map((id) => findMessage(org, user, sourceSpaceId, id));
  for (const spaceId of targetSpaceIds) checkOpen(org, user, spaceId);
  for (const spaceId of targetSpaceIds) {
    yield;
    for (const { id, body, attachments, senderName } of originals) {
      // A second try finds the copies of the first one by this.
      const clientMessageId = digest(JSON.stringify([wish, id, spaceId]));
      if (messages(org).count({ senderId: user.id, clientMessageId }) > 0) continue;
      post(org, user, spaceId, {
        body,
        attachments: attachments.map((file) => {
          const id = org.files.copy(file.id);
          return { ...file, id, key: id };
        }),
        clientMessageId,
        isForwarded: true,
        forwardedFromName: senderName,
      });
    }
  }
  return { forwarded: originals.length * targetSpaceIds.length };
}

export function openAttachment(org: Org, user: SessionUser, spaceId: string, id: string, index: string) {
  const attachment = findMessage(org, user, spaceId, id).attachments[Number(index)];
  const content = attachment && org.files.find(attachment.id);
  return content ? new FileAnswer(content, attachment) : refuse(404, 'This attachment no longer exists.');
}
