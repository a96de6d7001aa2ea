import { type MarketingAudience, type MarketingContact, readSegment } from '@/shared';
import { byId } from '@/shared/basics/lists';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { reasonAgainst, withoutBlocked } from '../sending/suppressions';

/** One person for each address, on any number of audiences. */
export type Subscriber = MarketingContact & {
  /** The address in small letters, since case makes no difference. */
  address: string;
  fields: Record<string, string>;
  tags: string[];
  timezone?: string | null;
  lastMailAt?: string;
  /** When the person was last asked to confirm. */
  askedAt?: string;
};

export type Audience = Omit<MarketingAudience, 'members'>;
type Membership = { id: string; audienceId: string; subscriberId: string };

/** What somebody has agreed to. */
type Consent = {
  id: string;
  subscriberId: string;
  audienceId?: string;
  text: string;
  source: string;
  at: string;
  by?: string;
};

export const subscribers = (org: Org) => org.records<Subscriber>('subscriber');
export const audiences = (org: Org) => org.records<Audience>('audience');
export const memberships = (org: Org) => org.records<Membership>('audience-member');
export const consents = (org: Org) => org.records<Consent>('consent');

export const findAudience = (org: Org, id: string) => audiences(org).need(id, 'This audience no longer exists.');

export const findSubscriber = (org: Org, id: string) =>
  subscribers(org).need(id, 'This person is no longer in Campaigns.');

export const membershipId = (audienceId: string, subscriberId: string) => `${audienceId} ${subscriberId}`;

/** The lists that are there. One that was deleted lets go of its people some at a time, and counts no more at once. */
export const onLists = (org: Org) => ({
  among: {
    audienceId: audiences(org)
      .all()
      .map(({ id }) => id),
  },
});

/** Whether somebody is on a list, or on any where none is named. */
export const isOn = (org: Org, audienceId: string | undefined, subscriberId: string) =>
  audienceId
    ? memberships(org).find(membershipId(audienceId, subscriberId)) !== undefined
    : memberships(org).count({ subscriberId }, onLists(org)) > 0;

/** Who is on a list, the latest first. */
export function peopleOn(org: Org, audienceId: string): Subscriber[] {
  const ids = memberships(org)
    .where({ audienceId }, { descending: true })
    .map(({ subscriberId }) => subscriberId);
  const people = byId(subscribers(org).where({}, { among: { id: ids } }));
  return ids.flatMap((id) => people.get(id) ?? []);
}

/** Who was taken off their last list, the latest first. */
export function peopleOnNone(org: Org): Subscriber[] {
  const lists = onLists(org);
  if (memberships(org).variety('subscriberId', lists) === subscribers(org).count({})) return [];
  const listed = new Set(
    memberships(org)
      .where({}, lists)
      .map(({ subscriberId }) => subscriberId),
  );
  return subscribers(org)
    .where({}, { descending: true })
    .filter(({ id }) => !listed.has(id));
}

/** Whether somebody gets marketing mail: only who has agreed to it, and has not taken that back. */
export const mayBeWrittenTo = (org: Org, { status, email }: Subscriber) =>
  status === 'subscribed' && !reasonAgainst(org, email, 'campaigns');

/** Whether somebody has one of these tags, in whatever letters: “VIP” is “vip”. */
export function hasTag({ tags }: Subscriber, wanted: string[]) {
  const plain = (tag: string) => tag.trim().toLowerCase();
  const names = new Set(wanted.map(plain));
  return tags.some((tag) => names.has(plain(tag)));
}

/** Whom a campaign to this audience reaches now: everybody eligible, or those with one of its tags. */
export function readersOn(org: Org, { id, segmentJson }: Audience): Subscriber[] {
  const { tags } = readSegment(segmentJson);
  const isMeant = (person: Subscriber) => tags.length === 0 || hasTag(person, tags);
  const people = peopleOn(org, id).filter((person) => person.status === 'subscribed' && isMeant(person));
  return withoutBlocked(org, people, 'campaigns');
}

/** Checks a filter before it is stored: one that cannot be read would let everybody in. */
export function checkSegment(segmentJson: string) {
  if (segmentJson.trim() === '') return;
  try {
    JSON.parse(segmentJson);
  } catch {
    refuse(400, 'This filter cannot be read.');
  }
}
