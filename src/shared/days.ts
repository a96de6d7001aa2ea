/** A text names a date when it begins like 2027-03-31, with a day that the month has; a time may follow. */
export const isDate = (text: string) =>
  /^\d{4}-\d{2}-\d{2}(T|$)/.test(text) &&
  !Number.isNaN(Date.parse(text)) &&
  dateFrom(text.slice(0, 10)).getDate() === Number(text.slice(8, 10));

/** The date that a text names. A day without a time is that day wherever the phone is, a time is one moment for all. */
export const dateFrom = (text: string) => new Date(text.includes('T') ? text : `${text}T00:00`);

/** Midnight of a date, where the phone is. */
export const startOfDay = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());

/** Days from one date to another, by the calendar: a day that the clocks make longer or shorter is one, too. */
export const daysBetween = (from: Date, to: Date) =>
  Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / 86_400_000);

/** "2025-Q1": how goals name the quarter of a date. */
export const quarterOf = (date: Date) => `${date.getFullYear()}-Q${Math.floor(date.getMonth() / 3) + 1}`;
