import { formatDate } from '@/shared/basics/days';
import { MONTH } from '@/shared/crm';

const asText = (date: Date) => `${date.getFullYear()}-${`${date.getMonth() + 1}`.padStart(2, '0')}`;

export const isMonth = (text: string) => MONTH.test(text);

/** The month in which the phone is. */
export const monthNow = (now = new Date()) => asText(now);

/** The month so many months after this one, or before it. What is no month counts as the present one. */
export function shiftMonth(month: string, by: number): string {
  if (!isMonth(month)) return monthNow();
  const [year = 0, number = 0] = month.split('-').map(Number);
  return asText(new Date(year, number - 1 + by));
}

/** "March 2027". */
export function monthLabel(month: string): string {
  if (!isMonth(month)) return month;
  return formatDate(new Date(`${month}-01T00:00`), { month: 'long', year: 'numeric' });
}
