import type { BookingAppointment } from '@/shared/bookings';

/** Whose appointments show: one person's, or "all". */
export const isShown = (staffFilter: string) => (one: { staffId: string }) =>
  staffFilter === 'all' || one.staffId === staffFilter;

export const visibleOf = (appointments: BookingAppointment[], staffFilter: string) =>
  appointments.filter(({ status }) => status !== 'cancelled').filter(isShown(staffFilter));

/** The people of a week, as they first come in it. */
export const staffOf = (appointments: BookingAppointment[]) => [
  ...new Map(appointments.map(({ staffId, staffName }) => [staffId, staffName])),
];

export const nextOf = (visible: BookingAppointment[], now: Date) =>
  visible.filter(({ status, startAt }) => status === 'confirmed' && new Date(startAt) >= now).slice(0, 4);
