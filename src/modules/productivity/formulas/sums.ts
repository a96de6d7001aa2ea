import { settled } from './values';

/** What a computer loses of the decimals in a long column is put back at the end. */
export function total(numbers: number[]): number {
  let [sum, lost, largest] = [0, 0, 0];
  for (const number of numbers) {
    const next = sum + number;
    lost += Math.abs(sum) < Math.abs(number) ? number - next + sum : sum - next + number;
    sum = next;
    largest += Math.abs(number);
  }
  return settled(sum + lost, largest);
}
