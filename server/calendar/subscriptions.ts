import { randomUUID } from 'node:crypto';

import {
  type CalendarSubscription,
  memberName,
  type SessionUser,
  type SubscribeCalendar,
  type UpdateSubscription,
} from '@/shared';

import { needPerson } from '../core/people';
import type { Org } from '../core/store';

type Stored = CalendarSubscription & { ownerId: string };

const subscriptions = (org: Org) => org.records<Stored>('calendar-subscription');

const viewSubscription = ({ ownerId, ...subscription }: Stored): CalendarSubscription => subscription;

const own = (org: Org, user: SessionUser, id: string) =>
  subscriptions(org).need(id, 'You do not follow this calendar.', ({ ownerId }) => ownerId === user.id);

export const listSubscriptions = (org: Org, { id: ownerId }: SessionUser) =>
  subscriptions(org).where({ ownerId }).map(viewSubscription);

/** The people whose calendars a person has chosen to see. */
export const subscribedPeople = (org: Org, { id: ownerId }: SessionUser) =>
  subscriptions(org)
    .where({ ownerId, visible: true })
    .map(({ targetUserId }) => targetUserId);

export function subscribe(org: Org, { id: ownerId }: SessionUser, { targetUserId, color = null }: SubscribeCalendar) {
  const target = needPerson(org, targetUserId);
  const [known] = subscriptions(org).where({ ownerId, targetUserId });
  const targetName = memberName(target);
  const id = known?.id ?? randomUUID();
  return viewSubscription(subscriptions(org).put({ id, ownerId, targetUserId, targetName, color, visible: true }));
}

export const updateSubscription = (org: Org, user: SessionUser, id: string, changes: UpdateSubscription) =>
  viewSubscription(subscriptions(org).put({ ...own(org, user, id), ...changes }));

/** Nobody follows, or is followed by, somebody who has left. */
export function forgetCalendar(org: Org, userId: string) {
  subscriptions(org).removeWhere({ ownerId: userId });
  subscriptions(org).removeWhere({ targetUserId: userId });
}

export const unsubscribe = (org: Org, user: SessionUser, id: string) =>
  subscriptions(org).remove(own(org, user, id).id);
