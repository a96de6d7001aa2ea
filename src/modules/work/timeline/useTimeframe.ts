import { useToday } from '@/ui/loading/useToday';

import { type Bar, placeOf, type Scale, stretchOf } from './bars';

/** How much of the past shows beside today at first. */
const BEFORE = 120;
/** How many rows may stand empty above the present before the page moves down to it. */
const LITTLE = 3;

/**
 * The time that a chart shows, and where it opens. It is a hook, so that the compiler keeps all of it while the page
 * scrolls.
 */
export function useTimeframe(bars: Bar[], scale: Scale) {
  const now = useToday();
  const stretch = stretchOf(bars, scale);
  const today = placeOf(now, stretch);
  const hasToday = today >= 0 && today <= 100;
  /** How far the chart is scrolled sideways at first. */
  const start = hasToday ? Math.max(0, (today * stretch.width) / 100 - BEFORE) : 0;
  const empty = bars.findIndex(({ end }) => placeOf(end, stretch) * stretch.width > start * 100);
  /** How many rows stand above the one where the chart opens, since they have nothing to show there. */
  const past = empty > LITTLE ? empty : 0;
  return { now, stretch, today: hasToday ? today : null, start, past };
}
