import { dayAt, days360, lastOf, monthsOn, serialIn, serialOf, yearsBetween } from './calendar';
import { placeOn } from './curves';
import { errors, isTrue, numberOf, type Result, type Work } from './values';

/** When a bond pays: the days before and after the one it is bought on, and how often until its end. */
type Coupons = { before: number; after: number; count: number };

function couponsOf(from: number, end: number, perYear: number): Coupons {
  const step = 12 / perYear;
  const { year, month, day } = dayAt(end);
  const isAtEnd = day === lastOf(year, month);
  /** The day of an earlier payment. Whoever is paid on the last day of a month always is. */
  const dayBefore = (payments: number) => {
    const serial = monthsOn(end, -step * payments);
    const there = dayAt(serial);
    return isAtEnd ? serialOf(there.year, there.month, lastOf(there.year, there.month)) : serial;
  };
  let count = Math.max(0, Math.floor(((end - from) / 366) * perYear) - 1);
  while (dayBefore(count) > from) count++;
  return { before: dayBefore(count), after: dayBefore(count - 1), count };
}

const daysBetween = (from: number, to: number, basis: number) =>
  basis === 0 || basis === 4 ? days360(from, to, basis === 4) : to - from;
const yearOf = (basis: number) => (basis === 3 ? 365 : 360);
const periodOf = ({ before, after }: Coupons, perYear: number, basis: number) =>
  basis === 1 ? after - before : yearOf(basis) / perYear;

type Terms = { from: number; end: number; perYear: number; basis: number };

function termsOf(from?: Result, end?: Result, perYear?: Result, basis?: Result): Terms {
  const terms = {
    from: serialIn(from),
    end: serialIn(end),
    perYear: Math.trunc(numberOf(perYear)),
    basis: Math.trunc(numberOf(basis)),
  };
  const isKnown = [1, 2, 4].includes(terms.perYear) && terms.basis >= 0 && terms.basis <= 4;
  if (!(isKnown && terms.from < terms.end)) throw errors.num;
  return terms;
}

function priceOf({ from, end, perYear, basis }: Terms, rate: number, yields: number, back: number): number {
  const coupons = couponsOf(from, end, perYear);
  const period = periodOf(coupons, perYear, basis);
  const gone = daysBetween(coupons.before, from, basis);
  const left = (basis === 0 || basis === 4 ? period - gone : daysBetween(from, coupons.after, basis)) / period;
  const [coupon, factor] = [(100 * rate) / perYear, 1 + yields / perYear];
  const owed = (coupon * gone) / period;
  if (coupons.count === 1) return (back + coupon) / (1 + (left * yields) / perYear) - owed;
  let sum = back / factor ** (coupons.count - 1 + left);
  for (let at = 0; at < coupons.count; at++) sum += coupon / factor ** (at + left);
  return sum - owed;
}

/** After how many years, on average, the money is back. */
function duration(terms: Terms, rate: number, yields: number): number {
  const { from, end, perYear, basis } = terms;
  const coupons = couponsOf(from, end, perYear);
  const left = 1 - daysBetween(coupons.before, from, basis) / periodOf(coupons, perYear, basis);
  let [worth, weighed] = [0, 0];
  for (let at = 0; at < coupons.count; at++) {
    const paid = (100 * rate) / perYear + (at === coupons.count - 1 ? 100 : 0);
    const part = paid / (1 + yields / perYear) ** (at + left);
    worth += part;
    weighed += part * (at + left);
  }
  return weighed / worth / perYear;
}

const withTerms =
  (work: (terms: Terms, coupons: Coupons) => number): Work =>
  (...args) => {
    const terms = termsOf(...args);
    return work(terms, couponsOf(terms.from, terms.end, terms.perYear));
  };
/** Functions for securities that pay once, at their end. */
const once =
  (work: (years: number, a: number, b: number) => number): Work =>
  (from, end, a, b, basis) => {
    const years = yearsBetween(serialIn(from), serialIn(end), Math.trunc(numberOf(basis)));
    return serialIn(from) < serialIn(end) ? work(years, numberOf(a), numberOf(b)) : errors.num;
  };
/** Securities that pay their interest at the end: the interest since their issue counts, too. */
function withInterest(args: Result[]) {
  const [from, end, begun] = args.slice(0, 3).map((day) => serialIn(day)) as [number, number, number];
  const basis = Math.trunc(numberOf(args[5]));
  const years = (one: number, other: number) => yearsBetween(one, other, basis);
  return { whole: years(begun, end), gone: years(begun, from), left: years(from, end), rate: numberOf(args[3]) };
}
/** Treasury bills of up to a year, which are counted in days. */
const bill =
  (work: (days: number, value: number) => number): Work =>
  (from, end, value) => {
    const days = serialIn(end) - serialIn(from);
    return days > 0 && days <= 366 && numberOf(value) > 0 ? work(days, numberOf(value)) : errors.num;
  };

/** The library has few of these, and counts the days of a year otherwise: DISC over some years differs in the fourth digit. */
export const bonds: Record<string, Work> = {
  COUPPCD: withTerms((_, { before }) => before),
  COUPNCD: withTerms((_, { after }) => after),
  COUPNUM: withTerms((_, { count }) => count),
  COUPDAYBS: withTerms(({ from, basis }, { before }) => daysBetween(before, from, basis)),
  COUPDAYS: withTerms(({ perYear, basis }, coupons) => periodOf(coupons, perYear, basis)),
  COUPDAYSNC: withTerms(({ from, perYear, basis }, coupons) =>
    basis === 0 || basis === 4
      ? periodOf(coupons, perYear, basis) - daysBetween(coupons.before, from, basis)
      : coupons.after - from,
  ),
  PRICE: (from, end, rate, yields, back, perYear, basis) =>
    priceOf(termsOf(from, end, perYear, basis), numberOf(rate), numberOf(yields), numberOf(back)),
  YIELD: (from, end, rate, price, back, perYear, basis) => {
    const terms = termsOf(from, end, perYear, basis);
    const priceAt = (yields: number) => priceOf(terms, numberOf(rate), yields, numberOf(back));
    return placeOn(priceAt, numberOf(price), -0.99, 1e3);
  },
  DURATION: (from, end, rate, yields, perYear, basis) =>
    duration(termsOf(from, end, perYear, basis), numberOf(rate), numberOf(yields)),
  MDURATION: (from, end, rate, yields, perYear, basis) => {
    const terms = termsOf(from, end, perYear, basis);
    return duration(terms, numberOf(rate), numberOf(yields)) / (1 + numberOf(yields) / terms.perYear);
  },
  ACCRINT: (issue, first, from, rate, par, _perYear, basis, isWhole = true) => {
    const start = !isTrue(isWhole) && serialIn(from) > serialIn(first) ? first : issue;
    const years = yearsBetween(serialIn(start), serialIn(from), Math.trunc(numberOf(basis)));
    return numberOf(par ?? 1000) * numberOf(rate) * years;
  },
  ACCRINTM: (issue, from, rate, par, basis) =>
    numberOf(par ?? 1000) * numberOf(rate) * yearsBetween(serialIn(issue), serialIn(from), Math.trunc(numberOf(basis))),
  DISC: once((years, price, back) => (back - price) / back / years),
  INTRATE: once((years, paid, back) => (back - paid) / paid / years),
  RECEIVED: once((years, paid, discount) => paid / (1 - discount * years)),
  PRICEDISC: once((years, discount, back) => back * (1 - discount * years)),
  YIELDDISC: once((years, price, back) => (back - price) / price / years),
  PRICEMAT: (...args) => {
    const { whole, gone, left, rate } = withInterest(args);
    return (100 * (1 + whole * rate)) / (1 + left * numberOf(args[4])) - 100 * gone * rate;
  },
  YIELDMAT: (...args) => {
    const { whole, gone, left, rate } = withInterest(args);
    return ((1 + whole * rate) / (numberOf(args[4]) / 100 + gone * rate) - 1) / left;
  },
  TBILLPRICE: bill((days, discount) => 100 * (1 - (discount * days) / 360)),
  TBILLYIELD: bill((days, price) => ((100 - price) / price) * (360 / days)),
  TBILLEQ: bill((days, discount) => (365 * discount) / (360 - discount * days)),
};
