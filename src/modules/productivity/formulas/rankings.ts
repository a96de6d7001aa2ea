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

/** The number at a place between two others, which lies between them. */
function between(numbers: Float64Array, place: number): number {
  const at = Math.floor(place);
  const [one, other] = [numbers[at], numbers[Math.ceil(place)]];
  return one === undefined || other === undefined ? Number.NaN : one + (other - one) * (place - at);
}
/**
 * Percentiles and quartiles: up to which number a part of a range lies, such as the cheapest tenth. The ends may count
 * as places of their own.
 */
const partial =
  (isOpen: boolean, scale = 1) =>
  (range: Result, share?: Result): Result => {
    const { numbers, fault, pattern } = sorted(rowsOf(range));
    const part = (scale === 1 ? numberOf(share) : Math.trunc(numberOf(share))) / scale;
    const place = isOpen ? part * (numbers.length + 1) - 1 : part * (numbers.length - 1);
    const number = between(numbers, exact(place));
    if (fault || Number.isNaN(number)) return fault ?? errors.num;
    return pattern ? new WrittenNumber(number, pattern) : number;
  };
/** The share of a range that lies below a number. */
const shareBelow =
  (isOpen: boolean) =>
  (range: Result, number?: Result, digits: Result = 3): Result => {
    const { numbers, fault } = sorted(rowsOf(range));
    const wanted = exact(numberOf(number));
    const [below, upTo] = [countBelow(numbers, wanted), countBelow(numbers, wanted, true)];
    const [one = 0, other = 0] = [numbers[below - 1], numbers[below]];
    if (fault || upTo === 0 || below === numbers.length) return fault ?? errors.na;
    const place = upTo > below ? below : below - 1 + (wanted - one) / (other - one);
    const share = isOpen ? (place + 1) / (numbers.length + 1) : place / (numbers.length - 1);
    const scale = 10 ** Math.trunc(numberOf(digits));
    return Math.floor(exact(share * scale)) / scale;
  };

/** The rank of a number. Equal ones share the average of their ranks. */
function sharedRank(number: Result, range?: Result, order?: Result): Result {
  const first = rank(number, range, order);
  const { numbers } = sorted(rowsOf(range));
  const wanted = exact(numberOf(number));
  const same = countBelow(numbers, wanted, true) - countBelow(numbers, wanted);
  return typeof first === 'number' ? first + (same - 1) / 2 : first;
}

/** Functions for ranks. Columns often ask for that of each of their cells, so the range is sorted once. */
export const rankings = {
  RANK: rank,
  'RANK.EQ': rank,
  'RANK.AVG': sharedRank,
  LARGE: nth(true),
  SMALL: nth(false),
  PERCENTILE: partial(false),
  'PERCENTILE.INC': partial(false),
  'PERCENTILE.EXC': partial(true),
  QUARTILE: partial(false, 4),
  'QUARTILE.INC': partial(false, 4),
  'QUARTILE.EXC': partial(true, 4),
  PERCENTRANK: shareBelow(false),
  'PERCENTRANK.INC': shareBelow(false),
  'PERCENTRANK.EXC': shareBelow(true),
};
