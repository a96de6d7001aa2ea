// Clock times of any time zone. Days are texts such as 2027-03-28, moments are milliseconds.

import { DAY, MINUTE } from '@/shared/basics/durations';

const formats = new Map<string, Intl.DateTimeFormat>();

function formatOf(timeZone: string): Intl.DateTimeFormat {
  const known = formats.get(timeZone);
  if (known) return known;
  const clock = { hour: 'numeric', minute: 'numeric', second: 'numeric', hourCycle: 'h23' } as const;
  const day = { year: 'numeric', month: 'numeric', day: 'numeric' } as const;
  const format = new Intl.DateTimeFormat('en-US', { ...day, ...clock, timeZone });
  formats.set(timeZone, format);
  return format;
}

export function isZone(timeZone: string) {
  try {
    return Boolean(formatOf(timeZone));
  } catch {
    return false;
  }
}

/** A zone as somebody has named it. One that nobody knows counts as UTC. */
export const knownZone = (timeZone: string) => (isZone(timeZone) ? timeZone : 'UTC');

function readClocks(timeZone: string, moment: number) {
  const parts = formatOf(timeZone).format(moment).match(/\d+/g) ?? [];
  const [month = 1, day = 1, year = 0, hour = 0, minute = 0, second = 0] = parts.map(Number);
  return Date.UTC(year, month - 1, day, hour, minute, second) - Math.floor(moment / 1000) * 1000;
}

const [QUARTER, MOST_READ] = [15 * MINUTE, 20_000];
const read = new Map<string, number>();

/** How far the clocks of a zone are ahead of UTC. It takes long to find out, and changes at a full quarter of an hour. */
function ahead(timeZone: string, moment: number) {
  const quarter = `${timeZone} ${Math.floor(moment / QUARTER)}`;
  const known = read.get(quarter);
  if (known !== undefined) return known;
  if (read.size >= MOST_READ) read.clear();
  const offset = readClocks(timeZone, moment);
  read.set(quarter, offset);
  return offset;
}

const shownAt = (timeZone: string, moment: number) => new Date(moment + ahead(timeZone, moment)).toISOString();

/** The day that it is in a zone. */
export const dayAt = (timeZone: string, moment: number) => shownAt(timeZone, moment).slice(0, 10);

/** What the clocks of a zone show, such as "09:30". */
export const clockAt = (timeZone: string, moment: number) => shownAt(timeZone, moment).slice(11, 16);

/** "09:30" in minutes. What no clock shows is not a number, and no range begins or ends there. */
export function minutesOf(clock: string | null) {
  const [, hours, minutes] = clock?.match(/^(\d\d):([0-5]\d)$/) ?? [];
  const total = Number(hours) * 60 + Number(minutes);
  return total <= 24 * 60 ? total : Number.NaN;
}

/**
 * When the clocks of a zone show a time of a day, counted in minutes. A time that they skip in spring comes as much
 * later as they skip; of one that they show twice in autumn it is the first.
 */
export function momentOf(timeZone: string, day: string, minutes: number) {
  const shown = Date.parse(day) + minutes * MINUTE;
  const around = [ahead(timeZone, shown - DAY), ahead(timeZone, shown + DAY)];
  const [usual = 0] = around;
  const offset = around.find((one) => ahead(timeZone, shown - one) === one) ?? usual;
  return shown - offset;
}

export const addDays = (day: string, days: number) => new Date(Date.parse(day) + days * DAY).toISOString().slice(0, 10);

/** The weekday, from 0 for Sunday. */
export const weekdayOf = (day: string) => new Date(day).getUTCDay();

/** The seven days from the Monday of a day's week. */
export const weekOf = (day: string) =>
  Array.from({ length: 7 }, (_, index) => addDays(day, index - ((weekdayOf(day) + 6) % 7)));
