export const DURATION_OPTIONS = [15, 30, 45, 60, 90, 120];
export const BUFFER_OPTIONS = [0, 5, 10, 15, 30, 45, 60];
export const NOTICE_OPTIONS = [0, 60, 120, 240, 480, 1440];
/** How many days ahead guests can book. */
export const WINDOW_OPTIONS = [7, 14, 30, 45, 60, 90];
export const DAILY_LIMIT_OPTIONS = [1, 2, 4, 6, 8, 12];

/** The list with a value that was chosen elsewhere, so that it shows and stays chosen. */
export const withCurrent = (list: number[], value: number) =>
  list.includes(value) ? list : [...list, value].sort((one, other) => one - other);

/** The options of an OptionRow. */
export const choices = (list: number[], value: number, label: (value: number) => string) =>
  withCurrent(list, value).map((option) => ({ value: option, label: label(option) }));

export const bufferLabel = (minutes: number) => (minutes === 0 ? 'No buffer' : `${minutes} minutes`);

const counted = (count: number, one: string, many: string) => (count === 1 ? one : `${count} ${many}`);

export function noticeLabel(minutes: number) {
  if (minutes === 0) return 'No minimum notice';
  if (minutes % 1440 === 0) return counted(minutes / 1440, '24 hours', 'days');
  if (minutes % 60 === 0) return counted(minutes / 60, '1 hour', 'hours');
  return `${minutes} minutes`;
}

/** A list of ids with one switched on or off. */
export const switched = (ids: string[], id: string, on: boolean) => {
  const others = ids.filter((other) => other !== id);
  return on ? [...others, id] : others;
};
