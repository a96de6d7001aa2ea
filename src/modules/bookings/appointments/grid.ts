import { HOUR } from '@/shared/basics/durations';
import { besideLane, inLanes } from '@/shared/basics/lanes';

export const HOUR_HEIGHT = 44;
const GRID_START_HOUR = 8;
const GRID_END_HOUR = 18;

const LEAST_HEIGHT = 28;

export const GRID_HOURS = Array.from(
  { length: GRID_END_HOUR - GRID_START_HOUR },
  (_, index) => GRID_START_HOUR + index,
);

/** Where a stretch of time stands in the column of a day, or nothing when the grid does not show it. */
function place(startAt: string, endAt: string, day: Date): { top: number; height: number } | null {
  const hourOf = (hour: number) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour).getTime();
  const start = Math.max(hourOf(GRID_START_HOUR), Date.parse(startAt));
  const end = Math.min(hourOf(GRID_END_HOUR), Date.parse(endAt));
  if (!(end > start)) return null;
  const height = Math.max(LEAST_HEIGHT, ((end - start) / HOUR) * HOUR_HEIGHT - 2);
  const top = ((start - hourOf(GRID_START_HOUR)) / HOUR) * HOUR_HEIGHT;
  return { top: Math.min(top, GRID_HOURS.length * HOUR_HEIGHT - height), height };
}

/**
 * The items of a day, with their places in the column, where those of one time stand side by side. A colleague's day off
 * may begin on another day here.
 */
export function placed<Item extends { startAt: string; endAt: string }>(items: Item[], day: Date) {
  const blocks = items.flatMap((item) => {
    const where = place(item.startAt, item.endAt, day);
    return where ? [{ item, where, from: where.top, to: where.top + where.height }] : [];
  });
  return inLanes(blocks.sort((a, b) => a.from - b.from)).map(({ item, where, ...lane }) => ({
    item,
    where: { ...where, ...besideLane(lane) },
    lanes: lane.lanes,
  }));
}
