const UNITS = ['KB', 'MB', 'GB', 'TB'];

/** A size as people read it, such as "1.5 MB", or a dash where nobody knows it. */
export function formatBytes(bytes?: number | null): string {
  if (bytes === undefined || bytes === null || bytes < 0) return '—';
  if (bytes < 1024) return `${bytes} B`;
  let [value, unit] = [bytes / 1024, 0];
  for (; value >= 1024 && unit < UNITS.length - 1; unit++) value /= 1024;
  const tenths = unit > 0 && value < 10;
  return `${tenths ? (Math.round(value * 10) / 10).toFixed(1) : Math.round(value)} ${UNITS[unit]}`;
}
