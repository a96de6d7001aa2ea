import type { CampaignSettings } from '@/shared';

import { organizationOf } from '../admin/organization';
import type { Org } from '../core/store';
import type { Subscriber } from './people';
import { settingsOf } from './settings';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * 60;

const minutesOf = (clock: string) => 60 * Number(clock.slice(0, 2)) + Number(clock.slice(3, 5));

const clockIn = (timeZone: string, time: Date) =>
  new Intl.DateTimeFormat('en-GB', { timeZone, hour: '2-digit', minute: '2-digit', hourCycle: 'h23' }).format(time);

type Quiet = Pick<CampaignSettings, 'quiet_start' | 'quiet_end'>;

/** A time, or the end of the quiet hours that it falls into. They may go on past midnight. */
export function afterQuietHours(time: Date, { quiet_start, quiet_end }: Quiet, timeZone: string): Date {
  if (!quiet_start || !quiet_end) return time;
  const start = minutesOf(quiet_start);
  const sinceStart = (minutesOf(clockIn(timeZone, time)) - start + DAY) % DAY;
  const length = (minutesOf(quiet_end) - start + DAY) % DAY;
  if (sinceStart >= length) return time;
  const end = time.getTime() + (length - sinceStart) * MINUTE;
  // The clocks may change in that night, and the quiet hours end by the clock.
  const late = minutesOf(clockIn(timeZone, new Date(end))) - minutesOf(quiet_end);
  return new Date(end - (((late + 1.5 * DAY) % DAY) - DAY / 2) * MINUTE);
}

/** When somebody may get their next mail, at that time or later. */
export function nextMailTime(org: Org, { lastMailAt }: Pick<Subscriber, 'lastMailAt'>, from: Date): Date {
  const settings = settingsOf(org);
  const rested = lastMailAt ? Date.parse(lastMailAt) + settings.frequency_cap_hours * HOUR : 0;
  return afterQuietHours(new Date(Math.max(from.getTime(), rested)), settings, organizationOf(org).timezone ?? 'UTC');
}
