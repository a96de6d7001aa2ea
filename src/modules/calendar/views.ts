import { addDays, endOfDay, endOfMonth, endOfWeek, startOfDay, startOfMonth, startOfWeek, stepMonth } from './dates';
import { formatDayHeading, formatMonthHeader, formatRangeTitle } from './format';

export const CALENDAR_VIEWS = [
  { mode: 'day', label: 'Day' },
  { mode: 'week', label: 'Week' },
  { mode: 'month', label: 'Month' },
  { mode: 'schedule', label: 'Schedule' },
] as const;

export type CalendarViewMode = (typeof CALENDAR_VIEWS)[number]['mode'];

/** A stretch of time with both its ends. */
export type IsoRange = { from: string; to: string };

/** The view of an entry of the drawer. */
export const calendarViewFromPath = (path: string): CalendarViewMode =>
  CALENDAR_VIEWS.find(({ mode }) => mode === path)?.mode ?? 'day';

const RANGES: Record<CalendarViewMode, (anchor: Date) => [Date, Date]> = {
  day: (anchor) => [startOfDay(anchor), endOfDay(anchor)],
  week: (anchor) => [startOfWeek(anchor), endOfWeek(anchor)],
  month: (anchor) => [startOfWeek(startOfMonth(anchor)), endOfWeek(endOfMonth(anchor))],
  schedule: (anchor) => [startOfDay(anchor), endOfDay(addDays(anchor, 60))],
};

const isoRange = (from: Date, to: Date): IsoRange => ({ from: from.toISOString(), to: to.toISOString() });

/** The stretch of time that a view shows. */
export const rangeForView = (mode: CalendarViewMode, anchor: Date) => isoRange(...RANGES[mode](anchor));

/**
 * The stretch of time that a view loads: always the six weeks of its month, too, which the side menu and the month at a
 * glance draw.
 */
export function queryRangeFor(mode: CalendarViewMode, anchor: Date) {
  const first = startOfWeek(startOfMonth(anchor));
  const last = endOfDay(addDays(first, 41));
  const [, end] = RANGES[mode](anchor);
  return isoRange(first, new Date(Math.max(last.getTime(), end.getTime())));
}

/** All stretches that a view loads. The coming weeks belong to them, since people are always told what comes up next. */
export function rangesFor(mode: CalendarViewMode, anchor: Date, now: Date): IsoRange[] {
  const [shown, ahead] = [queryRangeFor(mode, anchor), rangeForView('schedule', now)];
  if (shown.to < ahead.from || ahead.to < shown.from) return [shown, ahead];
  const [from = '', , , to = ''] = [shown.from, shown.to, ahead.from, ahead.to].sort();
  return [{ from, to }];
}

const TITLES: Record<CalendarViewMode, (anchor: Date) => string> = {
  day: formatDayHeading,
  week: (anchor) => formatRangeTitle(startOfWeek(anchor), endOfWeek(anchor)),
  month: formatMonthHeader,
  schedule: () => 'Coming up',
};
export const viewTitle = (mode: CalendarViewMode, anchor: Date) => TITLES[mode](anchor);

/** The date around which the view stands after a step back or on. */
export const stepView = (mode: CalendarViewMode, anchor: Date, step: number) =>
  mode === 'month' ? stepMonth(anchor, step) : addDays(anchor, mode === 'day' ? step : 7 * step);
