export const minutes = (value?: number | null) => (Number.isFinite(value) ? `${value} min` : '—');

/** How much of its track each bar fills: the largest all of it, the others in proportion. */
export function shares(counts: number[]): number[] {
  const largest = Math.max(...counts);
  return counts.map((count) => (largest > 0 ? Math.round((count / largest) * 100) : 0));
}
