export const minutes = (value?: number | null) => (Number.isFinite(value) ? `${value} min` : '—');

/** How much of its track a bar fills: the largest all of it, the others as much as they are of the largest. */
export function shares(counts: number[]): number[] {
  const largest = Math.max(...counts);
  return counts.map((count) => (largest > 0 ? Math.round((count / largest) * 100) : 0));
}
