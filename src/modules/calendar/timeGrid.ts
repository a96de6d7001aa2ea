import { inLanes, type Lane } from '@/shared/basics/lanes';
import type { CalendarEvent } from '@/shared/calendar';

import { sameDay } from './dates';
import { byStartAndId, endOf, hasRealEnd, type Span, startOf } from './events';

/** The height of an hour. */
export const PX_HOUR = 58;
const LEAST_HEIGHT = 28;
/** The height of an event without a real end: room for its title. */
const COMPACT_HEIGHT = 46;

/** The hours that a grid shows: from `start` up to, not including, `end`. */
type HourWindow = {
  start: number;
  end: number;
  /** Whether only the usual hours show, since nothing happens outside them. */
  clipped: boolean;
};

const isTimed = ({ allDay }: Span) => !allDay;

/** The first hour after an event. */
function hourAfter(event: Span) {
  const [start, end] = [startOf(event), endOf(event)];
  const next = start.getHours() + 1;
  if (!hasRealEnd(event)) return next;
  if (!sameDay(start, end)) return 24;
  const isFullHour = end.getMinutes() + end.getSeconds() + end.getMilliseconds() === 0;
  return Math.max(next, end.getHours() + Number(!isFullHour));
}

/** The usual hours, widened for what begins earlier or lasts longer. */
export function hourWindow(events: Span[]): HourWindow {
  const timed = events.filter(isTimed);
  const start = Math.min(8, ...timed.map((event) => startOf(event).getHours()));
  const end = Math.max(18, ...timed.map(hourAfter));
  return { start, end, clipped: start === 8 && end === 18 };
}

export type DayBlock = Lane & { event: CalendarEvent; top: number; height: number; compact: boolean };

/** Where the events that start on one day stand in a column that shows these hours. */
export function layoutDay(events: CalendarEvent[], startHour: number, endHour: number): DayBlock[] {
  const minuteOf = (time: Date) => (time.getHours() - startHour) * 60 + time.getMinutes();
  const pixels = (minutes: number) => (minutes / 60) * PX_HOUR;

  const blocks = events
    .filter(isTimed)
    .sort(byStartAndId)
    .map((event) => {
      const compact = !hasRealEnd(event);
      const from = minuteOf(startOf(event));
      const lastMinute = sameDay(startOf(event), endOf(event)) ? minuteOf(endOf(event)) : (endHour - startHour) * 60;
      const to = compact ? from + (COMPACT_HEIGHT / PX_HOUR) * 60 : lastMinute;
      const height = compact ? COMPACT_HEIGHT : Math.max(pixels(to - from), LEAST_HEIGHT);
      return { event, from, to, top: pixels(from), height, compact };
    });
  return inLanes(blocks).map(({ from, to, ...block }) => block);
}
