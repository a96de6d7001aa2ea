import type { CampaignSettings } from '@/shared';
import { HOUR } from '@/shared/basics/durations';

import { organizationOf } from '../admin/organization';
import type { Org } from '../core/store';
import { addDays, clockAt, dayAt, minutesOf, momentOf } from '../core/zone';
import type { Subscriber } from './people';
import { settingsOf } from './settings';

type Quiet = Pick<CampaignSettings, 'quiet_start' | 'quiet_end'>;

/** A time, or the end of the quiet hours that it falls into. They may go on past midnight. */
export function afterQuietHours(time: Date, { quiet_start, quiet_end }: Quiet, timeZone: string): Date {
  if (!quiet_start || !quiet_end) return time;
  const [today, clock] = [dayAt(timeZone, time.getTime()), clockAt(timeZone, time.getTime())];
  const [hasBegun, isBeforeEnd] = [clock >= quiet_start, clock < quiet_end];
  const isQuiet = quiet_start <= quiet_end ? hasBegun && isBeforeEnd : hasBegun || isBeforeEnd;
  if (!isQuiet) return time;
  return new Date(momentOf(timeZone, isBeforeEnd ? today : addDays(today, 1), minutesOf(quiet_end)));
}

/** When somebody may get their next mail, at that time or later. */
export function nextMailTime(org: Org, { lastMailAt }: Pick<Subscriber, 'lastMailAt'>, from: Date): Date {
  const settings = settingsOf(org);
  const rested = lastMailAt ? Date.parse(lastMailAt) + settings.frequency_cap_hours * HOUR : 0;
  return afterQuietHours(new Date(Math.max(from.getTime(), rested)), settings, organizationOf(org).timezone ?? 'UTC');
}
