/*
 * Fills one table of statistical functions in layers. The first loop derives the functions of each
 * entry in KINDS from its density and its two shares, below and above a value; the second puts
 * limits around functions of the library; then come those with a formula of their own, and last
 * the older names. Many lean on others through ask, which looks a name up when it is called, so an
 * entry may refer to one that is added later.
 */
import { above0, bell, KINDS, normalParts, times, tParts } from './chances';
import { betaParts, gammaParts, logChoose, logGamma, placeOn } from './curves';
import { callLibrary } from './library';
import { errors, isTrue, numberOf, type Result, type Work } from './values';

const { exp, floor, sqrt } = Math;

/** How likely it is that k of K special things among N are among n that were drawn. */
function hypergeometric(k: number, n: number, K: number, N: number) {
  // Such a draw cannot happen. Without this line logChoose would be given a negative difference
  // and return NaN instead of 0.
  if (k > n || k > K || n - k > N - K) return 0;
  // Logarithms keep large binomials from overflowing. For 1 of 2 special things when 2 of 4 are
  // drawn, this is 2 * 2 / 6, about 0.667.
  return exp(logChoose(K, k) + logChoose(N - K, n - k) - logChoose(N, n));
}

/** How many terms are added up for one value. */
const MOST = 100_000;
function hypergeometricUpTo(k: number, n: number, K: number, N: number) {
  // The fewest special things that a draw must hold: 5 drawn from 6 things, 4 of them special,
  // include at least 3.
  const first = Math.max(0, n - (N - K));
  if (k - first > MOST) return Number.NaN;
  let sum = 0;
  for (let at = first; at <= k; at++) sum += hypergeometric(at, n, K, N);
  return Math.min(1, sum);
}

const numbers =
  (work: (...given: number[]) => number): Work =>
  (...args) =>
    work(...args.map(numberOf));

/**
 * Distributions that the library has not, or not well: T.DIST(0.5,1,TRUE) and POISSON.DIST(300,250,TRUE) are #NUM! there,
 * T.INV.2T(0.5,1) is 0.99999994, NORM.S.INV(0.5) is below 0, and BETA.DIST forgets the width between its ends.
 */
export const distributions: Record<string, Work> = {};
for (const [name, { takes, density, parts, has = [], from = Number.NEGATIVE_INFINITY }] of Object.entries(KINDS)) {
  const placeOf = (side: 0 | 1) =>
    numbers((p = 0, ...given) => {
      // The shares at 1 serve as a probe: if the parameters make them NaN, there is no curve to
      // search.
      if (!(p >= 0 && p <= 1) || Number.isNaN(parts(1, ...given)[0])) return Number.NaN;
      // For the lower share, 1 would lie at infinity, and 0 at minus infinity unless the curve
      // starts at 0 or later, where that start can be the answer. For the upper share the two
      // change places.
      if (p === 1 - side || (p === side && from < 0)) return Number.NaN; // No number is as large, or as small, as that.
      const found = placeOn((x) => parts(x, ...given)[side], p, from, Number.POSITIVE_INFINITY);
      // placeOn stops widening its search near 1e300, so a place this far out means that none was
      // found.
      return Math.abs(found) > 1e299 ? Number.NaN : found;
    });
  const made: Record<string, Work> = {
    'DIST.RT': numbers((x = 0, ...given) => parts(x, ...given)[1]),
    INV: placeOf(0),
    'INV.RT': placeOf(1),
  };
  for (const kind of has) distributions[`${name}.${kind}`] = made[kind] as Work;
  distributions[`${name}.DIST`] = (x, ...given) => {
    const [value, ...more] = [x, ...given.slice(0, takes)].map((one) => numberOf(one)) as [number, ...number[]];
    // The switch between sum and density comes right after the parameters, so its place depends on
    // how many the distribution takes.
    return isTrue(given[takes]) ? parts(value, ...more)[0] : density(value, ...more);
  };
}

const isShare = (p: number) => p >= 0 && p <= 1;
/**
 * Distributions that the library works out: how many of their first values are counts, since it takes half a case for
 * one, and what they are of. It gives some number for anything else as well.
 */
const LIMITS: Record<string, [counts: number, isWithin: (x: number, a: number, b: number) => boolean]> = {
  'LOGNORM.DIST': [0, (x, _, width) => x > 0 && width > 0],
  'LOGNORM.INV': [0, (p, _, width) => p > 0 && p < 1 && width > 0],
  'EXPON.DIST': [0, (x, rate) => x >= 0 && rate > 0],
  'WEIBULL.DIST': [0, (x, a, b) => x >= 0 && a > 0 && b > 0],
  'NEGBINOM.DIST': [2, (failed, wanted, p) => failed >= 0 && wanted >= 1 && isShare(p)],
  'BINOM.INV': [1, (n, p, wanted) => n >= 0 && isShare(p) && isShare(wanted)],
};
for (const [name, [counts, isWithin]] of Object.entries(LIMITS))
  distributions[name] = (...args) => {
    // Counts lose their fraction before they are checked: BINOM.INV takes 6.9 trials as 6. Later
    // arguments, a closing TRUE or FALSE among them, reach the library as they were given.
    const given = args.map((one, at) => (at < counts ? floor(numberOf(one)) : one));
    // A missing value becomes NaN and fails each comparison that uses it.
    const [x = Number.NaN, a = Number.NaN, b = Number.NaN] = given.map((one) => numberOf(one));
    const result = isWithin(x, a, b) ? callLibrary(name, given) : Number.NaN;
    return result === errors.num ? errors.calc : result; // There is one, but not within the library's reach.
  };

const ask = (name: string, ...args: Result[]) => distributions[name]?.(...args) ?? null;
/**
 * Moves x from between low and high to between 0 and 1: 2 between 1 and 3 becomes 0.5, with a
 * width of 2. Outside the ends it is NaN.
 */
const beta = (x: number, a: number, b: number, low = 0, high = 1): [number, number, number, number] => [
  a,
  b,
  x < low || x > high ? Number.NaN : (x - low) / (high - low),
  high - low,
];
const betaDensity = (x = 0, a = 0, b = 0, low?: number, high?: number) => {
  const [, , at, width] = beta(x, a, b, low, high);
  // A curve stretched over a greater width has to be lower by as much, or its area would no longer
  // be 1.
  return exp(logGamma(a + b) - logGamma(a) - logGamma(b) + times(a - 1, at) + times(b - 1, 1 - at)) / width;
};
const betaBelow = (x = 0, a = 0, b = 0, low?: number, high?: number) => {
  const [, , at] = beta(x, a, b, low, high);
  return betaParts(a, b, at)[0];
};
/**
 * The error function is the lower gamma share of x², with the sign of x put back. ERFC reads the
 * upper share itself for x above 0, since 1 less a share close to 1 would lose its digits.
 */
const errorBelow = (x: number) => Math.sign(x) * gammaParts(0.5, x * x)[0];

// This has to follow the loops: where a name is already in the table, the entry here replaces it.
Object.assign(distributions, {
  'NORM.S.DIST': (z, isSum) => (isTrue(isSum) ? normalParts(numberOf(z))[0] : bell(numberOf(z))),
  'T.DIST.2T': numbers((x = 0, freedom = 0) => (x < 0 ? Number.NaN : 2 * tParts(x, freedom)[1])),
  'T.INV.2T': (p, freedom) => Math.abs(numberOf(ask('T.INV', numberOf(p) / 2, freedom))),
  TDIST: numbers((x = 0, freedom = 0, sides = 1) => (x < 0 ? Number.NaN : floor(sides) * tParts(x, freedom)[1])),
  'BETA.DIST': (x, a, b, isSum, ...ends) =>
    (isTrue(isSum) ? betaBelow : betaDensity)(...[x, a, b, ...ends].map((one) => numberOf(one))),
  BETADIST: numbers(betaBelow),
  'BETA.INV': numbers((p = 0, a = 0, b = 0, low = 0, high = 1) =>
    p >= 0 && p <= 1 ? low + (high - low) * placeOn((x) => betaParts(a, b, x)[0], p, 0, 1) : Number.NaN,
  ),
  'HYPGEOM.DIST': (...args) => {
    const [k = 0, n = 0, K = 0, N = 0] = args.slice(0, 4).map((one) => floor(numberOf(one)));
    if (!(k >= 0 && n >= k && n <= N && K >= 0 && K <= N)) return Number.NaN;
    return (isTrue(args[4]) ? hypergeometricUpTo : hypergeometric)(k, n, K, N);
  },
  'BINOM.DIST.RANGE': numbers((n = 0, p = 0, from = 0, to = from) => {
    // The sum up to the lower end less 1 is taken away, so that both ends count. Below 0 there is
    // nothing to add.
    const upTo = (k: number) => (k < 0 ? 0 : numberOf(ask('BINOM.DIST', k, n, p, true)));
    return from === to ? numberOf(ask('BINOM.DIST', from, n, p, false)) : upTo(to) - upTo(from - 1);
  }),
  'CONFIDENCE.NORM': numbers((p = 0, width = 0, n = 0) =>
    n >= 1 && p > 0 ? (numberOf(ask('NORM.S.INV', 1 - p / 2)) * above0(width)) / sqrt(floor(n)) : Number.NaN,
  ),
  'CONFIDENCE.T': numbers((p = 0, width = 0, n = 0) =>
    n >= 1 && p > 0 ? (numberOf(ask('T.INV.2T', p, n - 1)) * above0(width)) / sqrt(floor(n)) : Number.NaN,
  ),
  ERF: (from, to) =>
    to === undefined ? errorBelow(numberOf(from)) : errorBelow(numberOf(to)) - errorBelow(numberOf(from)),
  ERFC: numbers((x = 0) => (x > 0 ? gammaParts(0.5, x * x)[1] : 1 - errorBelow(x))),
  GAMMALN: numbers((x = 0) => logGamma(above0(x))),
} satisfies Record<string, Work>);

/** Older names of functions. */
const NAMES: Record<string, string> = {
  NORMDIST: 'NORM.DIST',
  NORMINV: 'NORM.INV',
  NORMSINV: 'NORM.S.INV',
  LOGINV: 'LOGNORM.INV',
  EXPONDIST: 'EXPON.DIST',
  CHIDIST: 'CHISQ.DIST.RT',
  CHIINV: 'CHISQ.INV.RT',
  FDIST: 'F.DIST.RT',
  FINV: 'F.INV.RT',
  TINV: 'T.INV.2T',
  GAMMADIST: 'GAMMA.DIST',
  GAMMAINV: 'GAMMA.INV',
  BETAINV: 'BETA.INV',
  POISSON: 'POISSON.DIST',
  BINOMDIST: 'BINOM.DIST',
  CRITBINOM: 'BINOM.INV',
  WEIBULL: 'WEIBULL.DIST',
  CONFIDENCE: 'CONFIDENCE.NORM',
  'ERF.PRECISE': 'ERF',
  'ERFC.PRECISE': 'ERFC',
};
for (const [old, name] of Object.entries(NAMES)) distributions[old] = (...args) => ask(name, ...args);
/** Older functions with fewer arguments: they always give the sum, or always the single value. */
distributions.NORMSDIST = (z) => ask('NORM.S.DIST', z ?? 0, true);
// A width left out becomes 0, which the limits above turn into NaN.
distributions.LOGNORMDIST = (x, mean, width) => ask('LOGNORM.DIST', x ?? 0, mean ?? 0, width ?? 0, true);
distributions.NEGBINOMDIST = (x, n, p) => ask('NEGBINOM.DIST', x ?? 0, n ?? 0, p ?? 0, false);
distributions.HYPGEOMDIST = (k, n, K, N) => ask('HYPGEOM.DIST', k ?? 0, n ?? 0, K ?? 0, N ?? 0, false);
