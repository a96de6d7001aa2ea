import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type ChatNotifyLevel,
  type ChatSpace,
  type createSpaceSchema,
  memberName,
  messagePreview,
  type openDmSchema,
  type SessionUser,
  type updateSpaceSchema,
} from '@/shared';

import { now } from '../core/clock';
import { tell } from '../core/live';
import { checkSeen, onNewest } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { type Membership, memberships, membersOf, messages, newestMessage, type StoredSpace, spaces } from './records';

const gone = () => refuse(404, 'This conversation no longer exists, or you are not in it.');

const keyOf = (spaceId: string, userId: string) => `${spaceId} ${userId}`;

/** The space and the person's place in it. Nobody else learns whether it exists. */
export function enter(org: Org, user: SessionUser, spaceId: string): { space: StoredSpace; membership: Membership } {
  const membership = memberships(org).find(keyOf(spaceId, user.id)) ?? gone();
  return { space: spaces(org).find(spaceId) ?? gone(), membership };
}

function manage(org: Org, user: SessionUser, spaceId: string) {
  const { space, membership } = enter(org, user, spaceId);
  return membership.isManager ? space : refuse(403, 'Only a manager of this conversation can do that.');
}

function countUnread(org: Org, { spaceId, userId, unreadFrom }: Membership) {
  const since = { by: 'createdAt', from: unreadFrom } as const;
  const all = messages(org).count({ spaceId, deletedAt: null }, since);
  return all && all - messages(org).count({ spaceId, deletedAt: null, senderId: userId }, since);
}

function viewSpace(org: Org, user: SessionUser, space: StoredSpace): ChatSpace {
  const members = memberships(org).where({ spaceId: space.id });
  const mine = members.find(({ userId }) => userId === user.id);
  const newest = newestMessage(org, space.id);
  return {
    ...space,
    memberIds: members.map(({ userId }) => userId),
    memberCount: members.length,
    isMember: mine !== undefined,
    isManager: mine?.isManager ?? false,
    notifyLevel: mine?.notifyLevel ?? 'mentions',
    unread: mine ? countUnread(org, mine) : 0,
    lastMessageAt: newest?.createdAt ?? null,
    lastMessagePreview: newest ? messagePreview(newest) : null,
  };
}

const spacesOf = (org: Org, { id: userId }: SessionUser) =>
  memberships(org)
    .where({ userId })
    .flatMap(({ spaceId }) => spaces(org).find(spaceId) ?? [])
    .filter(({ archived }) => !archived);

export const listSpaces = (org: Org, user: SessionUser) =>
  spacesOf(org, user).map((space) => viewSpace(org, user, space));

/** The channels that a person can still join. */
export const browseSpaces = (org: Org, user: SessionUser) =>
  spaces(org)
    .where({ kind: 'channel', visibility: 'public', archived: false })
    .map((space) => viewSpace(org, user, space))
    .filter(({ isMember }) => !isMember);

export const getSpace = (org: Org, user: SessionUser, id: string) => viewSpace(org, user, enter(org, user, id).space);

/** The members who work here. Somebody whose account is disabled can neither lead a space nor add people to it. */
const presentIn = (org: Org, spaceId: string) =>
  memberships(org)
    .where({ spaceId })
    .filter(({ userId }) => {
      const person = users(org).find(userId);
      return person && worksHere(person);
    });

/** Tells the people of a space who has come or gone, and those people, too. */
const tellMembers = (org: Org, spaceId: string, news: { joined?: string[]; left?: string[] }) =>
  tell(org, [...membersOf(org, spaceId), ...(news.left ?? [])], 'members', (userId) =>
    news.joined?.includes(userId) ? { spaceId, joined: [userId] } : { spaceId, ...news },
  );

/** Tells people what has become of a space for them, on all their devices. */
const tellChange = (org: Org, spaceId: string, userIds: string[], change: () => Partial<ChatSpace>) =>
  tell(org, userIds, 'space', () => ({ spaceId, ...change() }));

function admit(org: Org, { id: spaceId, kind }: StoredSpace, userIds: string[], isManager = false) {
  const joined = [...new Set(userIds)].filter((userId) => !memberships(org).find(keyOf(spaceId, userId)));
  for (const userId of joined) {
    if (!users(org).find(userId)) refuse(400, 'One of these people is no longer in your organization.');
    const notifyLevel = kind === 'channel' ? 'mentions' : 'all';
    const unreadFrom = now().toISOString();
    memberships(org).put({ id: keyOf(spaceId, userId), spaceId, userId, isManager, notifyLevel, unreadFrom });
  }
  if (joined.length > 0) tellMembers(org, spaceId, { joined });
}

function begin(org: Org, about: Pick<StoredSpace, 'kind' | 'name'> & Partial<StoredSpace>) {
  const open = { description: null, topic: null, visibility: 'private', archived: false } as const;
  return spaces(org).put({ ...open, ...about, id: randomUUID(), createdAt: now().toISOString() });
}

export function createChannel(org: Org, user: SessionUser, input: output<typeof createSpaceSchema>) {
  checkPermission(org, user, 'chat.channels');
  const { memberIds, description = null, ...about } = input;
  const space = begin(org, { ...about, kind: 'channel', description });
  admit(org, space, [user.id], true);
  admit(org, space, memberIds);
  return viewSpace(org, user, space);
}

/** Finds the conversation of these people, or begins it. With a name it is a group, even of two. */
export function openDm(org: Org, user: SessionUser, { userIds, ...about }: output<typeof openDmSchema>) {
  const name = about.name ?? null;
  const people = [...new Set([user.id, ...userIds])];
  const kind = name === null && people.length <= 2 ? 'dm' : 'group_dm';
  const isSame = (space: ChatSpace) =>
    space.kind === kind &&
    space.name === name &&
    space.memberCount === people.length &&
    people.every((id) => space.memberIds.includes(id));
  const known = listSpaces(org, user).find(isSame);
  if (known) return known;
  const space = begin(org, { kind, name });
  admit(org, space, [user.id], kind === 'group_dm');
  admit(org, space, people);
  return viewSpace(org, user, space);
}

export function updateSpace(org: Org, user: SessionUser, id: string, changes: output<typeof updateSpaceSchema>) {
  const space = manage(org, user, id);
  const given = Object.fromEntries(Object.entries(onNewest(space, changes)).filter(([, value]) => value !== undefined));
  tellChange(org, id, membersOf(org, id), () => given);
  return viewSpace(org, user, spaces(org).put({ ...space, ...given }));
}

export function joinSpace(org: Org, user: SessionUser, id: string) {
  if (memberships(org).find(keyOf(id, user.id))) return getSpace(org, user, id);
  const isOpen = (one: StoredSpace) => one.kind === 'channel' && one.visibility === 'public' && !one.archived;
  const space = spaces(org).need(id, 'This channel is no longer open to join.', isOpen);
  const isEmpty = presentIn(org, id).length === 0;
  admit(org, space, [user.id], isEmpty); // The first person in a deserted channel leads it.
  return viewSpace(org, user, space);
}

/** Gives a space that nobody leads any more to its eldest member, if possible to one who works here. */
function findLeader(org: Org, spaceId: string) {
  const present = presentIn(org, spaceId);
  const [eldest] = [...present, ...memberships(org).where({ spaceId })];
  if (!eldest || present.some(({ isManager }) => isManager)) return;
  memberships(org).put({ ...eldest, isManager: true });
  tellChange(org, spaceId, [eldest.userId], () => ({ isManager: true }));
}

/** Finds leaders for the spaces of somebody whose account has been disabled. They lead as well once they are back. */
export function findLeadersFor(org: Org, userId: string) {
  for (const { spaceId } of memberships(org).where({ userId }))
    if (spaces(org).find(spaceId)?.kind !== 'dm') findLeader(org, spaceId);
}

function dismiss(org: Org, spaceId: string, userId: string) {
  memberships(org).remove(keyOf(spaceId, userId));
  findLeader(org, spaceId);
  tellMembers(org, spaceId, { left: [userId] });
}

export function leaveSpace(org: Org, user: SessionUser, id: string) {
  const { space } = enter(org, user, id);
  if (space.kind === 'dm') refuse(400, 'A conversation of two people cannot be left.');
  if (space.visibility === 'private' && presentIn(org, id).length === 1)
    refuse(400, 'Nobody else here could add you again. Add somebody first.');
  dismiss(org, id, user.id);
}

/** Takes somebody who has been removed out of all conversations. One of two people goes by their name from then on. */
export function leaveSpaces(org: Org, person: SessionUser) {
  for (const { id, spaceId } of memberships(org).where({ userId: person.id })) {
    const space = spaces(org).find(spaceId);
    if (space?.kind !== 'dm') dismiss(org, spaceId, person.id);
    else {
      memberships(org).remove(id);
      spaces(org).put({ ...space, name: memberName(person) });
    }
  }
}

export function archiveSpace(org: Org, user: SessionUser, id: string, step: object) {
  const space = manage(org, user, id);
  const refusal = `Somebody has written in “${space.name}” meanwhile.`;
  checkSeen({ lastMessageAt: newestMessage(org, id)?.createdAt ?? null }, step, refusal);
  spaces(org).put({ ...space, archived: true });
  tellChange(org, id, membersOf(org, id), () => ({ archived: true }));
}

export function addMembers(org: Org, user: SessionUser, id: string, userIds: string[]) {
  const space = manage(org, user, id);
  admit(org, space, userIds);
  return viewSpace(org, user, space);
}

export function removeMember(org: Org, user: SessionUser, id: string, userId: string) {
  const space = manage(org, user, id);
  dismiss(org, id, userId);
  return viewSpace(org, user, space);
}

export function setNotifyLevel(org: Org, user: SessionUser, id: string, notifyLevel: ChatNotifyLevel) {
  memberships(org).put({ ...enter(org, user, id).membership, notifyLevel });
  return { level: notifyLevel };
}

/** Everything up to the message has been read, or all that there is. A mark never goes back. */
export function markRead(org: Org, user: SessionUser, id: string, messageId?: string) {
  const { membership } = enter(org, user, id);
  const message = messageId ? messages(org).find(messageId) : newestMessage(org, id);
  if (message?.spaceId !== id) return;
  const unreadFrom = new Date(Date.parse(message.createdAt) + 1).toISOString();
  if (unreadFrom <= membership.unreadFrom) return;
  const marked = memberships(org).put({ ...membership, unreadFrom });
  tellChange(org, id, [user.id], () => ({ unread: countUnread(org, marked) }));
}
