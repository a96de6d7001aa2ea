/** A count with its noun: "1 file", "2 files". An unknown count is 0. */
export const countLabel = (count: number | undefined, one: string, many = `${one}s`) =>
  `${count || 0} ${count === 1 ? one : many}`;
