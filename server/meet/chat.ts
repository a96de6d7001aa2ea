import { randomUUID } from 'node:crypto';

import { memberName, type SessionUser } from '@/shared';

import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { findRoom } from './rooms';

type Line = { id: string; roomId: string; userId: string; displayName: string; body: string; createdAt: string };

const lines = (org: Org) => org.records<Line>('meet-chat');

function roomOf(org: Org, user: SessionUser, id: string) {
  const room = findRoom(org, id);
  const isInside = room.memberUserIds.includes(user.id) && room.admitted[user.id] !== false;
  return isInside ? room : refuse(403, 'Join the meeting to read and write here.');
}

export const listChat = (org: Org, user: SessionUser, id: string) =>
  lines(org).where({ roomId: roomOf(org, user, id).id }, { by: 'createdAt' });

export const sendChat = (org: Org, user: SessionUser, id: string, body: string) =>
  lines(org).put({
    id: randomUUID(),
    roomId: roomOf(org, user, id).id,
    userId: user.id,
    displayName: memberName(user),
    body,
    createdAt: now().toISOString(),
  });
