import type { Org } from '../core/store';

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

export const attendances = (org: Org) => org.records<Attendance>('meet-attendance');

export const peopleIn = (org: Org, roomId: string) => attendances(org).where({ roomId, leftAt: null });

/** Who has been in, and when. */
export const listAttendance = (org: Org, roomId: string) =>
  attendances(org)
    .where({ roomId }, { by: 'joinedAt' })
    .map(({ userId, displayName, joinedAt, leftAt }) => ({ userId, displayName, joinedAt, leftAt }));
