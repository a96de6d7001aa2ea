import { formatDate } from '@/shared/basics/days';
import type { FormResponse } from '@/shared/forms';

type Day = { key: string; label: string; count: number };

/** A key for a day in the phone's own calendar. */
const keyOf = (date: Date) => [date.getFullYear(), date.getMonth(), date.getDate()].join('-');

/** How many people have answered on each of the last seven days, today last. */
export function lastDays(responses: FormResponse[], today = new Date()): Day[] {
  const finished = responses.filter(({ status, test }) => status === 'submitted' && !test);
  const keys = finished.map(({ submittedAt }) => keyOf(new Date(submittedAt)));
  return [6, 5, 4, 3, 2, 1, 0].map((back) => {
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() - back);
    const key = keyOf(day);
    const label = formatDate(day, { weekday: 'short' });
    return { key, label, count: keys.filter((other) => other === key).length };
  });
}

/** The height of a day's bar beside the highest. An empty day still shows where it is. */
export const barHeight = (count: number, counts: number[]) => Math.max(4, (64 * count) / Math.max(1, ...counts));
