import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type {
  createCheckinSchema,
  createKeyResultSchema,
  createObjectiveSchema,
  GoalNote,
  KeyResult,
  Objective,
  ObjectiveLevel,
  ObjectiveStatus,
  SessionUser,
} from '@/shared';

import { needModule } from '../core/access';
import { now } from '../core/clock';
import { needPerson, ownerName, personName } from '../core/people';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

type StoredResult = Omit<KeyResult, 'progress'>;
type StoredObjective = Omit<Objective, 'progress' | 'ownerLabel' | 'keyResults' | 'notes'> & {
  period: string;
  ownerId: string;
  keyResults: StoredResult[];
};
type Checkin = output<typeof createCheckinSchema> & { id: string; objectiveId: string; authorId: string; at: string };

const objectives = (org: Org) => org.records<StoredObjective>('objective');
const checkins = (org: Org) => org.records<Checkin>('checkin');

/** How many notes on a goal are read. */
const READ = 20;

const notesOn = (org: Org, objectiveId: string): GoalNote[] =>
  checkins(org)
    .where({ objectiveId }, { by: 'at', descending: true, limit: READ })
    .map(({ id, note, authorId, at }) => ({ id, note, authorName: ownerName(org, authorId), at }));

/** Whether somebody may see a goal. People's own goals are theirs alone. */
const isOpenTo =
  ({ id }: SessionUser) =>
  ({ level, ownerId }: StoredObjective) =>
    level !== 'individual' || ownerId === id;

const stored = (org: Org, user: SessionUser, id: string) =>
  objectives(org).need(id, 'This goal no longer exists.', isOpenTo(user));

/**
 * How much of the way from start to target is done, whether it climbs or falls. Where both are the same, it is all or
 * nothing.
 */
function progressOf({ startValue, targetValue, currentValue }: StoredResult) {
  const way = targetValue - startValue;
  const part = way === 0 ? Number(currentValue >= targetValue) : (currentValue - startValue) / way;
  return Math.round(100 * Math.min(1, Math.max(0, part)));
}

function viewObjective(org: Org, { ownerId, ...objective }: StoredObjective): Objective {
  const keyResults = objective.keyResults.map((result) => ({ ...result, progress: progressOf(result) }));
  const total = keyResults.reduce((sum, { progress }) => sum + progress, 0);
  const progress = keyResults.length ? Math.round(total / keyResults.length) : 0;
  const notes = notesOn(org, objective.id);
  return { ...objective, keyResults, progress, notes, ownerLabel: personName(org, ownerId) };
}

type Asked = { level?: ObjectiveLevel; period?: string };

export const listObjectives = (org: Org, user: SessionUser, { level, period }: Asked): Objective[] =>
  objectives(org)
    .where({ ...(level && { level }), ...(period && { period }) })
    .filter(isOpenTo(user))
    .map((objective) => viewObjective(org, objective));

export function createObjective(org: Org, user: SessionUser, input: output<typeof createObjectiveSchema>): Objective {
  const owner = input.ownerId ? needPerson(org, input.ownerId) : user;
  needModule(org, owner, 'goals');
  const objective = { ...input, id: randomUUID(), ownerId: owner.id, status: 'on_track' as const, keyResults: [] };
  return viewObjective(org, objectives(org).put(objective));
}

/** Goals of a team or the company go to a colleague. Those that somebody had for themselves go with them. */
export function handOverGoals(org: Org, ownerId: string, heir: SessionUser) {
  for (const objective of objectives(org).where({ ownerId }))
    if (objective.level === 'individual') objectives(org).remove(objective.id);
    else objectives(org).put({ ...objective, ownerId: heir.id });
}

/** Sets the status that a goal's owner gives it. */
export const setObjectiveStatus = (org: Org, user: SessionUser, id: string, status: ObjectiveStatus) =>
  viewObjective(org, objectives(org).put({ ...stored(org, user, id), status }));

export function addKeyResult(org: Org, user: SessionUser, id: string, input: output<typeof createKeyResultSchema>) {
  const objective = stored(org, user, id);
  const result = { ...input, id: randomUUID() };
  objectives(org).put({ ...objective, keyResults: [...objective.keyResults, result] });
  return { ...result, progress: progressOf(result) };
}

/** Keeps what somebody says of a goal. With a value, the key result that it is about stands there from now on. */
export function checkIn(org: Org, user: SessionUser, id: string, checkin: output<typeof createCheckinSchema>): void {
  const objective = stored(org, user, id);
  const { krId, value } = checkin;
  if (krId && !objective.keyResults.some((result) => result.id === krId))
    refuse(404, 'This key result no longer exists.');
  checkins(org).put({
    ...checkin,
    id: randomUUID(),
    objectiveId: id,
    authorId: user.id,
    at: now().toISOString(),
  });
  if (value == null) return;
  const keyResults = objective.keyResults.map((result) =>
    result.id === krId ? { ...result, currentValue: value } : result,
  );
  objectives(org).put({ ...objective, keyResults });
}
