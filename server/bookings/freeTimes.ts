import type { BookingService, StaffAvailability } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';

import { addDays, dayAt, minutesOf, momentOf, weekdayOf } from '../core/zone';

export type Span = { start: number; end: number };

/** All that decides when somebody can be booked. */
export type Diary = Omit<StaffAvailability, 'userId' | 'title' | 'serviceIds' | 'respectCalendar'> & {
  /** What they have in their calendar. */
  busy: Span[];
  /** Their appointments, each with the minutes that its service keeps free after it. */
  booked: (Span & { bufferMin: number })[];
};

/** The hours of one day, as they are that day. Ranges that touch are one. */
export function openOn({ weekly, overrides, timezone }: Pick<Diary, 'weekly' | 'overrides' | 'timezone'>, day: string) {
  const changes = overrides.filter(({ date }) => date === day);
  const usual = weekly.filter(({ weekday }) => weekday === weekdayOf(day)).flatMap(({ ranges }) => ranges);
  const ranges = changes.some(({ kind }) => kind === 'off') ? [] : changes.length > 0 ? changes : usual;
  const open: Span[] = [];
  const sorted = ranges
    .map(({ start, end }) => ({ start: minutesOf(start), end: minutesOf(end) }))
    .filter(({ start, end }) => start < end)
    .sort((one, other) => one.start - other.start);
  for (const range of sorted) {
    const last = open.at(-1);
    if (last && range.start <= last.end) last.end = Math.max(last.end, range.end);
    else open.push(range);
  }
  return open.map(({ start, end }) => ({ start: momentOf(timezone, day, start), end: momentOf(timezone, day, end) }));
}

type Wish = Pick<BookingService, 'durationMin' | 'bufferMin'> & {
  /** The first and the last day, as they are where the person is. */
  from: string;
  to: string;
  now: number;
};

/** When an appointment with somebody can begin. It needs neither clock nor store. */
export function freeTimes(diary: Diary, { durationMin, bufferMin, from, to, now }: Wish): number[] {
  if (!diary.bookable) return [];
  const { timezone, windowDays, dailyLimit } = diary;
  const earliest = now + diary.minNoticeMin * MINUTE;
  const length = durationMin * MINUTE;
  const step = Math.min(durationMin, 30) * MINUTE;
  const after = (buffer: number) => Math.max(buffer, diary.bufferMin) * MINUTE;

  const taken = [
    ...diary.busy.map(({ start, end }) => ({ start: start - bufferMin * MINUTE, end })),
    ...diary.booked.map((one) => ({ start: one.start - after(bufferMin), end: one.end + after(one.bufferMin) })),
  ];

  const times: number[] = [];
  const today = dayAt(timezone, now);
  const last = addDays(today, windowDays);
  for (let day = from > today ? from : today; day <= to && day <= last; day = addDays(day, 1)) {
    const open = openOn(diary, day);
    if (open.length === 0) continue;
    const [midnight, next] = [momentOf(timezone, day, 0), momentOf(timezone, addDays(day, 1), 0)];
    const isToday = ({ start }: Span) => start >= midnight && start < next;
    if (diary.booked.filter(isToday).length >= dailyLimit) continue;

    const takenToday = taken.filter((one) => one.start < next && one.end > midnight);
    for (const { start, end } of open)
      for (let time = start; time + length <= end; time += step)
        if (time >= earliest && !takenToday.some((one) => one.start < time + length && one.end > time))
          times.push(time);
  }
  return times;
}
