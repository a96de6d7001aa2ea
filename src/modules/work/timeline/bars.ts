import { addDays, dateFrom, daysBetween, formatDate, isDate, startOfDay } from '@/shared/basics/days';
import { DAY } from '@/shared/basics/durations';
import type { WorkItem } from '@/shared/projects';

export type Scale = 'weeks' | 'days';
export type Bar = { id: string; item: WorkItem; start: Date; end: Date };
/** The stretch of time that the chart shows, and how wide it is drawn. */
export type Stretch = { origin: Date; end: Date; width: number };

const DAY_WIDTH = 64;
/** The widest chart. A year that somebody has mistyped must not make one of kilometres. */
const WIDEST = 32_000;
/** The least room for a date, in which it can be read. */
const TICK_WIDTH = 60;

const read = (text?: string | null) => (text && isDate(text) ? dateFrom(text) : undefined);

/** The bars of items with a date, from their start through the whole of their due day. The earliest comes first. */
export function barsOf(items: WorkItem[]): Bar[] {
  const bars = items.flatMap((item) => {
    const [startDate, dueDate] = [read(item.startDate), read(item.dueDate)];
    const from = startDate ?? dueDate;
    const to = dueDate ?? startDate;
    if (!from || !to) return [];
    const [start, end] = [from, addDays(to, 1)].sort((a, b) => a.getTime() - b.getTime()) as [Date, Date];
    return [{ id: item.id, item, start, end }];
  });
  return bars.sort((a, b) => a.start.getTime() - b.start.getTime());
}

/** The stretch of time that the bars need, with a day more on both sides, and a week at least. */
export function stretchOf(bars: Bar[], scale: Scale): Stretch {
  const origin = addDays(new Date(Math.min(...bars.map(({ start }) => start.getTime()))), -1);
  const last = addDays(new Date(Math.max(...bars.map(({ end }) => end.getTime()))), 1);
  const end = new Date(Math.max(last.getTime(), addDays(origin, 7).getTime()));
  const days = Math.ceil((end.getTime() - origin.getTime()) / DAY);
  return { origin, end, width: scale === 'weeks' ? 640 : Math.min(WIDEST, Math.max(1400, days * DAY_WIDTH)) };
}

/** The place of a moment, in per cent of the chart's width. */
export const placeOf = (moment: Date, { origin, end }: Stretch) =>
  (100 * (moment.getTime() - origin.getTime())) / (end.getTime() - origin.getTime());

/** The days or Mondays whose dates stand over the chart, as many as there is room for. */
export function ticksOf(stretch: Stretch, scale: Scale): Date[] {
  const { origin, end, width } = stretch;
  const step = scale === 'weeks' ? 7 : 1;
  const stepWidth = (width * step * DAY) / (end.getTime() - origin.getTime());
  const every = step * Math.ceil(TICK_WIDTH / stepWidth);
  const day = startOfDay(origin);
  const first = addDays(day, scale === 'weeks' ? (8 - day.getDay()) % 7 || 7 : 1);
  const ticks = [];
  for (let tick = first; tick < end; tick = addDays(tick, every)) ticks.push(tick);
  return ticks;
}

/** Whether an item is late, which it is from the day after it was due. */
export const isLate = ({ dueDate, statusCategory }: WorkItem, now: Date) => {
  const due = read(dueDate);
  return due !== undefined && statusCategory !== 'done' && daysBetween(due, now) > 0;
};

/** What a bar shows by its place and colour, in words. */
export function aboutBar({ item, start, end }: Bar, now: Date): string {
  const [from, to] = [start, addDays(end, -1)].map((day) => formatDate(day, { day: 'numeric', month: 'long' }));
  const state = isLate(item, now) ? 'late' : item.statusCategory?.replaceAll('_', ' ');
  return [`${item.key} ${item.title}`, from === to ? from : `${from} to ${to}`, state].filter(Boolean).join(', ');
}
