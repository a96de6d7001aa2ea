import { flat, once } from './places';
import { errors, exact, isNumber, numberOf, type Result, rowsOf, type Value, WrittenNumber } from './values';

/** The numbers of a range from the smallest to the largest, its first error, and how its numbers are written. */
const sorted = once((cells: Value[][]) => {
  const values = flat(cells);
  const first = values.find(isNumber);
  return {
    numbers: Float64Array.from(values.filter(isNumber), (value) => exact(Number(value))).sort(),
    fault: values.find((value) => value instanceof Error),
    pattern: first instanceof WrittenNumber ? first.pattern : undefined,
  };
});

/** How many of the sorted numbers are smaller than the limit. */
function countBelow(numbers: Float64Array, limit: number, orSame = false): number {
  let [low, high] = [0, numbers.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    const number = numbers[middle] ?? 0;
    if (number < limit || (orSame && number === limit)) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** How many numbers of a range are beyond a limit, such as ">" 5. */
export function countBeyond(range: Result, sign: string, limit: number): number {
  const { numbers } = sorted(rowsOf(range));
  const isUpwards = sign.startsWith('>');
  const below = countBelow(numbers, exact(limit), isUpwards !== sign.endsWith('='));
  return isUpwards ? numbers.length - below : below;
}

function rank(number: Result, range?: Result, order?: Result): Result {
  const { numbers, fault } = sorted(rowsOf(range));
  if (fault) return fault;
  const wanted = exact(numberOf(number));
  const [below, upTo] = [countBelow(numbers, wanted), countBelow(numbers, wanted, true)];
  if (below === upTo) return errors.na;
  return numberOf(order) ? below + 1 : numbers.length - upTo + 1;
}

const nth =
  (fromEnd: boolean) =>
  (range: Result, place?: Result): Result => {
    const { numbers, fault, pattern } = sorted(rowsOf(range));
    const at = Math.ceil(numberOf(place));
    const number = numbers[fromEnd ? numbers.length - at : at - 1];
    if (fault || number === undefined) return fault ?? errors.num;
    return pattern ? new WrittenNumber(number, pattern) : number;
  };

/** Columns often ask for the rank of each of their cells, so the range is put in order once. */
export const rankings = { RANK: rank, 'RANK.EQ': rank, LARGE: nth(true), SMALL: nth(false) };
