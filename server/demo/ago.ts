import { HOUR } from '@/shared/basics/durations';

export const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR);
export const daysAgo = (days: number) => hoursAgo(24 * days);
