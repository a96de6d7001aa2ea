import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { copyName, type MarketingAudience, type MarketingContact, type saveSegmentSchema } from '@/shared';

import { now } from '../core/clock';
import { onDue } from '../core/jobs';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { withoutBlocked } from '../sending/suppressions';
import { turnOffFlowsFor } from './flowRuns';
import {
  type Audience,
  audiences,
  checkSegment,
  findAudience,
  isOn,
  membershipId,
  memberships,
  peopleOn,
  peopleOnNone,
  type Subscriber,
  subscribers,
} from './people';
import { callOff } from './queue';

const viewAudience = (org: Org, audience: Audience): MarketingAudience => ({
  ...audience,
  members: memberships(org).count({ audienceId: audience.id }),
});

export const listAudiences = (org: Org) =>
  audiences(org)
    .all()
    .map((audience) => viewAudience(org, audience));

export const createAudience = (org: Org, name: string) =>
  viewAudience(org, audiences(org).put({ id: randomUUID(), name, segmentJson: '{}' }));

/** Gives an audience another name, or another filter. */
export function changeAudience(org: Org, id: string, input: { name: string } | output<typeof saveSegmentSchema>) {
  const before = findAudience(org, id);
  const changes = onNewest(before, input);
  if ('segmentJson' in changes) checkSegment(changes.segmentJson);
  return viewAudience(org, audiences(org).put({ ...before, ...changes }));
}

/** How many people change their lists before others have their turn. */
const AT_ONCE = 200;

/**
 * Prepares a second list of the same people, who have not joined anything anew. It is there once `keepCopy` has it, with
 * all of them on it: no campaign goes to the first of them alone, and no retry makes two lists.
 */
export function* copyAudience(org: Org, id: string): Generator<void, Audience> {
  const { name, segmentJson } = findAudience(org, id);
  const copy = { id: randomUUID(), name: copyName(name, 120), segmentJson };
  for (const [index, { subscriberId }] of memberships(org).where({ audienceId: id }).entries()) {
    if (index % AT_ONCE === 0) yield;
    if (subscribers(org).find(subscriberId)) join(org, copy.id, subscriberId);
  }
  return copy;
}

export const keepCopy = (org: Org, copy: Audience) => viewAudience(org, audiences(org).put(copy));

/** Deletes an audience. Its people stay in Campaigns, and what used the list says that it needs another one. */
export function deleteAudience(org: Org, id: string, step: object) {
  checkSeen(viewAudience(org, findAudience(org, id)), step);
  audiences(org).remove(id);
  turnOffFlowsFor(org, id);
  letGo(org, { id });
}

const REST = 'let go of the people on a list';

function letGo(org: Org, { id: audienceId }: { id: string }) {
  memberships(org).removeWhere({ audienceId }, { limit: AT_ONCE });
  if (memberships(org).count({ audienceId }) > 0) org.schedule(REST, now(), { id: audienceId });
}

onDue(REST, letGo);

export const join = (org: Org, audienceId: string, subscriberId: string) =>
  memberships(org).put({ id: membershipId(audienceId, subscriberId), audienceId, subscriberId });

export function removeFromAudience(org: Org, audienceId: string, subscriberId: string) {
  if (!isOn(org, audienceId, subscriberId)) refuse(404, 'This person is not on the list.');
  memberships(org).remove(membershipId(audienceId, subscriberId));
  callOff(org, { audienceId, subscriberId });
}

/** People as colleagues see them. Whom one of them has blocked by hand gets nothing, and reads as suppressed. */
export function showPeople(org: Org, people: Subscriber[]): MarketingContact[] {
  const free = new Set(withoutBlocked(org, people, 'campaigns').map(({ id }) => id));
  return people.map(({ id, email, status, fields, tags }) => {
    const isBlocked = status === 'subscribed' && !free.has(id);
    return { id, email, status: isBlocked ? 'suppressed' : status, fields, tags };
  });
}

export const listPeople = (org: Org, audienceId: string) =>
  showPeople(org, peopleOn(org, findAudience(org, audienceId).id));

export const listPeopleOnNone = (org: Org) => showPeople(org, peopleOnNone(org));
