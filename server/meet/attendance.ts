import { instant } from '../core/clock';
import type { Org, Store } from '../core/store';

/** Somebody's time in a call, on one device. While they are in, it has no end. */
export type Attendance = {
  id: string;
  roomId: string;
  /** The code of the room, under which the call runs. */
  call: string;
  userId: string;
  displayName: string;
  joinedAt: string;
  leftAt: string | null;
};

const KIND = 'meet-attendance';
export const attendances = (org: Org) => org.records<Attendance>(KIND);

export const peopleIn = (org: Org, roomId: string) => attendances(org).where({ roomId, leftAt: null });

export const hasLeftSince = (org: Org, roomId: string, time: string) =>
  attendances(org).count({ roomId }, { by: 'leftAt', from: instant(time, 1) }) > 0;

/** The attendances of whoever was in a call when the server stopped. */
export const leftBehind = (store: Store) => store.inAllOrgs<Attendance>(KIND, 1000).filter(({ leftAt }) => !leftAt);

/** Who has been in a room, and when. */
export const listAttendance = (org: Org, roomId: string) =>
  attendances(org)
    .where({ roomId }, { by: 'joinedAt' })
    .map(({ userId, displayName, joinedAt, leftAt }) => ({ userId, displayName, joinedAt, leftAt }));
