import type { BookingPage, BookingService, BookingSlot } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { now } from '../core/clock';
import { personName } from '../core/people';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { diariesOf } from './diaries';
import { type Diary, freeTimes } from './freeTimes';

const LONGEST_WINDOW = 180 * DAY;

type Staff = Diary & { userId: string };
export type Slot = BookingSlot & { staffIds: string[] };

const leastBooked = (free: Staff[]) =>
  free.toSorted((one, other) => one.booked.length - other.booked.length).slice(0, 1);
const named = (free: Staff[], staffId?: string) => free.filter(({ userId }) => userId === staffId);

type Teams = (free: Staff[], all: Staff[], staffId?: string) => Staff[][];
/** The ways to choose who serves at a time when some of a service's people are free. Each group is one choice for the guest. */
const TEAMS: Record<BookingService['assignment'], Teams> = {
  specific: (free, _, staffId) => (staffId ? named(free, staffId) : free).map((person) => [person]),
  // Somebody whom the guest has read about serves them, if they are still free.
  round_robin: (free, _, staffId) =>
    [named(free, staffId), leastBooked(free)].filter(({ length }) => length > 0).slice(0, 1),
  collective: (free, all) => (free.length === all.length ? [all] : []),
};

/** A page may say how people are assigned for all that it offers; else each service says it. */
export const assignmentOf = (page: Pick<BookingPage, 'assignment'>, service: BookingService) =>
  page.assignment === 'specific' ? service.assignment : page.assignment;

type Wish = {
  service: BookingService;
  assignment: BookingService['assignment'];
  from: string;
  to: string;
  /** The person whom the guest has chosen. */
  staffId?: string;
};

/** The times at which a service can begin between two days, each with who would serve. */
export function freeSlots(org: Org, { service, assignment, from, to, staffId }: Wish): Slot[] {
  const present = now().getTime();
  const staffIds = service.staffIds.filter((id) => {
    const person = users(org).find(id);
    return person && worksHere(person);
  });
  const staff = diariesOf(org, staffIds, {
    start: Math.max(Date.parse(from), present),
    end: Math.min(Date.parse(to), present + LONGEST_WINDOW) + DAY,
  });
  const freeAt = new Map<number, Staff[]>();
  for (const person of staff)
    for (const time of freeTimes(person, { ...service, from, to, now: present }))
      freeAt.set(time, [...(freeAt.get(time) ?? []), person]);

  const names = new Map(staffIds.map((id) => [id, personName(org, id) ?? '']));
  return [...freeAt]
    .sort(([one], [other]) => one - other)
    .flatMap(([time, free]) =>
      TEAMS[assignment](free, staff, staffId).map((team) => ({
        startAt: new Date(time).toISOString(),
        staffId: team[0]?.userId ?? '',
        staffName: team.map(({ userId }) => names.get(userId)).join(', '),
        staffIds: team.map(({ userId }) => userId),
      })),
    );
}
