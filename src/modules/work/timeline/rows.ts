import { rowsInView } from '@/ui/lists/rowsInView';

import type { Bar } from './bars';

/** How many rows stand below a line of dates, so that a screen of a long chart always shows one. */
const ROWS_UNDER_DATES = 8;
/** The height of a line of dates. */
export const DATES = 24;

/** A row that is drawn, and where. */
export type Row = { bar: Bar; hasDates: boolean; place: { height: number; marginTop: number } };

type View = { top: number; height: number };

const hasDates = (index: number) => index % ROWS_UNDER_DATES === 0;

function partOf(bars: Bar[], rowHeight: number, view: View): Row[] {
  const heightOf = (index: number) => rowHeight + (hasDates(index) ? DATES : 0);
  const heights = new Map(bars.map(({ id }, index) => [id, heightOf(index)]));
  return rowsInView(bars, heights, view).map(({ item, index, room }) => ({
    bar: item,
    hasDates: hasDates(index),
    place: { height: heightOf(index), marginTop: room },
  }));
}

/** The rows around the visible ones, those of the past apart. The first of the others is always there: the chart opens at it. */
export function rowsToDraw(bars: Bar[], past: number, rowHeight: number, { top, height }: View) {
  const above = past * rowHeight + Math.ceil(past / ROWS_UNDER_DATES) * DATES;
  return {
    before: partOf(bars.slice(0, past), rowHeight, { top, height }),
    current: partOf(bars.slice(past), rowHeight, { top: top - above, height }),
  };
}
