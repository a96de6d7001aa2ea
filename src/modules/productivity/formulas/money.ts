import { serialIn } from './calendar';
import { placeOn } from './curves';
import { errors, isTrue, numberOf, numbersIn, type Result, valuesOf, type Work } from './values';

/** The numbers of an argument. In a range only they count; a single value has to be one. */
const numbersOrValue = (payment: Result) =>
  Array.isArray(payment) ? numbersIn(payment) : payment === null ? [] : [numberOf(payment)];

const isDue = (type?: Result) => numberOf(type) !== 0;

/** The present value of payments at a rate. The first one comes a period from now. */
const worth = (rate: number, payments: number[]) =>
  payments.reduceRight((sum, payment) => (sum + payment) / (1 + rate), 0);

/** The rate at which nothing is left over, as near to the guess as possible. */
function rateFor(left: (rate: number) => number, guess: number): Result {
  let [rate, step] = [guess, 0];
  for (let round = 0; round < 60; round++) {
    const [here, beside] = [left(rate), left(rate + 1e-7)];
    step = (here * 1e-7) / (beside - here);
    if (!Number.isFinite(step) || rate - step <= -1) break;
    rate -= step;
    if (Math.abs(step) < 1e-13 * Math.max(1, Math.abs(rate))) return rate;
  }
  if (rate > -1 && Math.abs(step) < 1e-9) return rate;
  // Where the usual steps jump about, the whole range of rates is searched.
  const places = Array.from({ length: 400 }, (_, at) => -0.9999 + 1.02 ** at - 1);
  for (const [at, place] of places.entries()) {
    const next = places[at + 1];
    if (next !== undefined && left(place) * left(next) <= 0) return placeOn(left, 0, place, next);
  }
  return errors.num;
}

/** What is left of a loan after some payments. */
function balance(rate: number, count: number, payment: number, now: number, isEarly: boolean): number {
  if (rate === 0) return -now - payment * count;
  const growth = (1 + rate) ** count;
  return -now * growth - (payment * (1 + (isEarly ? rate : 0)) * (growth - 1)) / rate;
}
function payment(rate: number, count: number, now: number, then: number, isEarly: boolean): number {
  if (rate === 0) return -(now + then) / count;
  const more = Math.expm1(count * Math.log1p(rate)); // This way is exact also where the rate is close to zero.
  return (-(now * (more + 1) + then) * rate) / (more * (1 + (isEarly ? rate : 0)));
}
/** The part of one payment that is interest. */
function interest(rate: number, at: number, count: number, now: number, then: number, isEarly: boolean): number {
  if (isEarly && at === 1) return 0;
  const paid = payment(rate, count, now, then, isEarly);
  return isEarly
    ? (balance(rate, at - 2, paid, now, true) - paid) * rate
    : balance(rate, at - 1, paid, now, false) * rate;
}

/** How many payments are added up one by one. */
const MOST = 100_000;
const upTo =
  (isInterest: boolean): Work =>
  (...args) => {
    const [rate = 0, count = 0, now = 0, from = 0, to = 0] = args.map((one) => numberOf(one));
    const [first, last, isEarly] = [Math.ceil(from), Math.floor(to), isDue(args[5])];
    if (!(rate > 0 && count > 0 && now > 0 && first >= 1 && last >= first && last <= count)) return errors.num;
    if (last - first > MOST) return errors.num;
    let sum = 0;
    for (let at = first; at <= last; at++) sum += interest(rate, at, count, now, 0, isEarly);
    return isInterest ? sum : payment(rate, count, now, 0, isEarly) * (last - first + 1) - sum;
  };

/** Depreciation by a part of the remaining value each year, or by equal amounts where these are more. */
function decline(cost: number, rest: number, life: number, from: number, to: number, factor: number, keeps: boolean) {
  let [left, sum] = [cost, 0];
  for (let year = 0; year < Math.ceil(to); year++) {
    const falling = Math.min((left * factor) / life, Math.max(0, left - rest));
    const even = Math.max(0, left - rest) / Math.max(life - year, Number.MIN_VALUE);
    const part = !keeps && even > falling ? Math.min(even, Math.max(0, left - rest)) : falling;
    sum += part * Math.max(0, Math.min(to, year + 1) - Math.max(from, year));
    left -= part;
  }
  return sum;
}

/** A price with a fraction after its point: "1.02" dollars are one and two sixteenths where they are counted in those. */
const inParts =
  (isDecimal: boolean): Work =>
  (price, parts) => {
    const [value, count] = [numberOf(price), Math.trunc(numberOf(parts))];
    if (!(count > 0)) return count === 0 ? errors.div0 : errors.num;
    const scale = 10 ** Math.ceil(Math.log10(count)) / count;
    const whole = Math.trunc(value);
    return whole + (isDecimal ? (value - whole) * scale : (value - whole) / scale);
  };

const dated = (payments?: Result, dates?: Result): [number, number][] => {
  const days = valuesOf(dates).map((day) => serialIn(day));
  return valuesOf(payments).map((value, at) => [Number(value), ((days[at] ?? 0) - (days[0] ?? 0)) / 365]);
};
const worthAt = (rate: number, payments: [number, number][]) =>
  payments.reduce((sum, [value, years]) => sum + value / (1 + rate) ** years, 0);

export const money: Record<string, Work> = {
  NPV: (rate, ...payments) => worth(numberOf(rate), payments.flatMap(numbersOrValue)),
  IRR: (payments, guess = 0.1) => {
    const list = numbersIn(payments);
    if (!(list.some((one) => one > 0) && list.some((one) => one < 0))) return errors.num;
    return rateFor((rate) => worth(rate, list), numberOf(guess));
  },
  XNPV: (rate, payments, dates) => worthAt(numberOf(rate), dated(payments, dates)),
  XIRR: (payments, dates, guess = 0.1) => {
    const list = dated(payments, dates);
    if (!(list.some(([one]) => one > 0) && list.some(([one]) => one < 0))) return errors.num;
    return rateFor((rate) => worthAt(rate, list), numberOf(guess));
  },
  MIRR: (payments, paid, earned) => {
    const list = numbersIn(payments);
    const [cost, gain] = [-1, 1].map((side) => list.map((one) => (one * side > 0 ? one : 0))) as [number[], number[]];
    const [spent, won] = [worth(numberOf(paid), cost), worth(numberOf(earned), gain)];
    if (spent === 0 || won === 0) return errors.div0;
    const count = list.length;
    const growth = (-won * (1 + numberOf(earned)) ** count) / (spent * (1 + numberOf(paid)));
    return growth ** (1 / (count - 1)) - 1;
  },
  PMT: (rate, count, now, then, type) =>
    payment(numberOf(rate), numberOf(count), numberOf(now), numberOf(then), isDue(type)),
  FV: (rate, count, paid, now, type) =>
    balance(numberOf(rate), numberOf(count), numberOf(paid), numberOf(now), isDue(type)),
  PV: (rate, count, paid, then, type) => {
    const [share, times, part] = [numberOf(rate), numberOf(count), numberOf(paid)];
    return balance(share, times, part, 0, isDue(type)) / (1 + share) ** times - numberOf(then) / (1 + share) ** times;
  },
  IPMT: (rate, at, count, now, then, type) =>
    interest(numberOf(rate), numberOf(at), numberOf(count), numberOf(now), numberOf(then), isDue(type)),
  PPMT: (rate, at, count, now, then, type) =>
    payment(numberOf(rate), numberOf(count), numberOf(now), numberOf(then), isDue(type)) -
    interest(numberOf(rate), numberOf(at), numberOf(count), numberOf(now), numberOf(then), isDue(type)),
  RATE: (count, paid, now, then, type, guess = 0.1) => {
    const left = (rate: number) =>
      balance(rate, numberOf(count), numberOf(paid), numberOf(now), isDue(type)) - numberOf(then);
    return rateFor(left, numberOf(guess));
  },
  CUMIPMT: upTo(true),
  CUMPRINC: upTo(false),
  VDB: (...args) => {
    const [cost = 0, rest = 0, life = 0, from = 0, to = 0, factor = 2] = args.slice(0, 6).map((one) => numberOf(one));
    if (!(cost >= 0 && rest >= 0 && life > 0 && from >= 0 && to >= from && to <= life && life < MOST))
      return errors.num;
    return decline(cost, rest, life, from, to, factor, isTrue(args[6]));
  },
  DOLLARDE: inParts(true),
  DOLLARFR: inParts(false),
};
