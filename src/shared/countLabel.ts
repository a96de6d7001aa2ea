/** "1 file", "2 files". What nobody has counted is none. */
export const countLabel = (count: number | undefined, one: string, many = `${one}s`) =>
  `${count || 0} ${count === 1 ? one : many}`;
