/** How much of its row a bar takes, in per cent: the top one leaves room for its number. */
export const barWidth = (count: number, counts: number[]) =>
  Math.min(70, Math.max(8, (count / Math.max(1, ...counts)) * 100));
