import type { Org } from '../core/store';
import type { StoredRoom } from './rooms';

/** A small group of a meeting, with a call of its own. */
type Breakout = { id: string; roomId: string; name: string; userIds: string[]; endsAt: string | null };

export const breakouts = (org: Org) => org.records<Breakout>('meet-breakout');

/** The call of a group is named after the one of its room. */
export const callOf = ({ code }: StoredRoom, { id }: Breakout) => `${code}.${id}`;

/** Whether a call is that of a group in which somebody is now. */
export const isInGroup = (org: Org, call: string, userId: string) =>
  breakouts(org)
    .find(call.split('.')[1] ?? '')
    ?.userIds.includes(userId) === true;
