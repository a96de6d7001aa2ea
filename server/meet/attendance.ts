import type { Org } from '../core/store';

/** Somebody's time in a call. While they are in, it has no end. */
export type Attendance = {
  id: string;
  roomId: string;
  userId: string;
  displayName: string;
  joinedAt: string;
  leftAt: string | null;
};

const attendances = (org: Org) => org.records<Attendance>('meet-attendance');

export const peopleIn = (org: Org, roomId: string) => attendances(org).where({ roomId, leftAt: null });
