import { settled } from './values';

export const sum = (list: number[]) => list.reduce((all, one) => all + one, 0);

/** The sum of many numbers, with its rounding errors corrected at the end. */
export function total(numbers: (number | number[])[]): number {
  let [sum, lost, largest] = [0, 0, 0];
  for (const list of numbers)
    for (const number of Array.isArray(list) ? list : [list]) {
      const next = sum + number;
      lost += Math.abs(sum) < Math.abs(number) ? number - next + sum : sum - next + number;
      sum = next;
      largest += Math.abs(number);
    }
  return settled(sum + lost, largest);
}
