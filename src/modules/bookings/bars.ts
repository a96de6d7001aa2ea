/** The width of a bar in per cent of its row. The longest one leaves room for its number. */
export const barWidth = (count: number, counts: number[]) =>
  Math.min(70, Math.max(8, (count / Math.max(1, ...counts)) * 100));
