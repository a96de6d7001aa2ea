import { betaParts, gammaParts, logChoose, logGamma, placeOn } from './curves';
import { isTrue, numberOf, type Result } from './values';

type Work = (...args: Result[]) => Result;
type Parts = [below: number, above: number];

/** How often something comes about: exactly so, at most so, or more. */
type Distribution = {
  /** How many numbers it takes beside the one that is asked about. */
  takes: number;
  density: (x: number, ...given: number[]) => number;
  parts: (x: number, ...given: number[]) => Parts;
  from?: number;
  to?: number;
};

const { exp, log, sqrt, PI, floor } = Math;
const bell = (z: number) => exp((-z * z) / 2) / sqrt(2 * PI);
const above0 = (x: number) => (x > 0 ? x : Number.NaN);
const share = (p: number) => (p >= 0 && p <= 1 ? p : Number.NaN);
/** At 0, 0 · log 0 is 0. */
const times = (n: number, x: number) => (n === 0 ? 0 : n * log(x));

function normalParts(z: number): Parts {
  if (!Number.isFinite(z)) return z > 0 ? [1, 0] : z < 0 ? [0, 1] : [z, z];
  const [inner, outer] = gammaParts(0.5, (z * z) / 2);
  return z > 0 ? [(1 + inner) / 2, outer / 2] : [outer / 2, (1 + inner) / 2];
}

function tParts(x: number, freedom: number): Parts {
  const tail = betaParts(floor(above0(freedom)) / 2, 0.5, floor(freedom) / (floor(freedom) + x * x))[0] / 2;
  return x > 0 ? [1 - tail, tail] : [tail, 1 - tail];
}

const gammaDensity = (x: number, a: number, b: number) =>
  x < 0 ? Number.NaN : exp(times(a - 1, x) - x / above0(b) - a * log(b) - logGamma(above0(a)));

const KINDS: Record<string, Distribution> = {
  NORM: {
    takes: 2,
    density: (x, mean, width) => bell((x - mean) / above0(width)) / width,
    parts: (x, mean, width) => normalParts((x - mean) / above0(width)),
  },
  'NORM.S': { takes: 0, density: bell, parts: normalParts },
  LOGNORM: {
    takes: 2,
    from: 0,
    density: (x, mean, width) => bell((log(x) - mean) / above0(width)) / (width * above0(x)),
    parts: (x, mean, width) => normalParts((log(x) - mean) / above0(width)),
  },
  CHISQ: {
    takes: 1,
    from: 0,
    density: (x, freedom) => gammaDensity(x, floor(freedom) / 2, 2),
    parts: (x, freedom) => gammaParts(floor(freedom) / 2, x / 2),
  },
  GAMMA: {
    takes: 2,
    from: 0,
    density: gammaDensity,
    parts: (x, a, b) => gammaParts(a, x / above0(b)),
  },
  T: {
    takes: 1,
    density: (x, freedom) => {
      const n = floor(above0(freedom));
      return exp(logGamma((n + 1) / 2) - logGamma(n / 2) - ((n + 1) / 2) * log(1 + (x * x) / n)) / sqrt(n * PI);
    },
    parts: tParts,
  },
  F: {
    takes: 2,
    from: 0,
    density: (x, one, other) => {
      const [a, b] = [floor(above0(one)) / 2, floor(above0(other)) / 2];
      const size = logGamma(a + b) - logGamma(a) - logGamma(b);
      return exp(size + a * log(a / b) + times(a - 1, x) - (a + b) * log(1 + (a * x) / b));
    },
    parts: (x, one, other) => {
      const [a, b] = [floor(one) / 2, floor(other) / 2];
      return x < 0 ? [Number.NaN, Number.NaN] : betaParts(a, b, (a * x) / (a * x + b));
    },
  },
  EXPON: {
    takes: 1,
    from: 0,
    density: (x, rate) => (x < 0 ? Number.NaN : above0(rate) * exp(-rate * x)),
    parts: (x, rate) => (x < 0 ? [Number.NaN, 0] : [-Math.expm1(-above0(rate) * x), exp(-rate * x)]),
  },
  WEIBULL: {
    takes: 2,
    from: 0,
    density: (x, a, b) => (x < 0 ? Number.NaN : (a / b) * (x / b) ** (a - 1) * exp(-((x / above0(b)) ** above0(a)))),
    parts: (x, a, b) => {
      const power = x < 0 ? Number.NaN : (x / above0(b)) ** above0(a);
      return [-Math.expm1(-power), exp(-power)];
    },
  },
  POISSON: {
    takes: 1,
    density: (x, mean) => (x < 0 ? Number.NaN : exp(times(floor(x), mean) - mean - logGamma(floor(x) + 1))),
    parts: (x, mean) => (x < 0 ? [Number.NaN, 0] : gammaParts(floor(x) + 1, mean).reverse()) as Parts,
  },
  BINOM: {
    takes: 2,
    density: (x, all, p) => {
      const [n, k] = [floor(all), floor(x)];
      return k < 0 || k > n ? Number.NaN : exp(logChoose(n, k) + times(k, share(p)) + times(n - k, 1 - p));
    },
    parts: (x, all, p) => {
      const [n, k] = [floor(all), floor(x)];
      if (k < 0 || k > n) return [Number.NaN, Number.NaN];
      return k === n ? [1, 0] : (betaParts(k + 1, n - k, share(p)).reverse() as Parts);
    },
  },
  NEGBINOM: {
    takes: 2,
    density: (failed, wanted, p) => {
      const [x, n] = [floor(failed), floor(wanted)];
      return x < 0 || n < 1 ? Number.NaN : exp(logChoose(x + n - 1, x) + times(n, share(p)) + times(x, 1 - p));
    },
    parts: (failed, wanted, p) => betaParts(floor(wanted), floor(failed) + 1, share(p)),
  },
};

/** Of K special ones among N, k are among n that were drawn. */
function hypergeometric(k: number, n: number, K: number, N: number) {
  if (k > n || k > K || n - k > N - K) return 0;
  return exp(logChoose(K, k) + logChoose(N - K, n - k) - logChoose(N, n));
}

/** So many sums may be made for one value. */
const MOST = 100_000;
function hypergeometricUpTo(k: number, n: number, K: number, N: number) {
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

export const distributions: Record<string, Work> = {};
for (const [
  name,
  { takes, density, parts, from = Number.NEGATIVE_INFINITY, to = Number.POSITIVE_INFINITY },
] of Object.entries(KINDS)) {
  distributions[`${name}.DIST`] = (x, ...given) => {
    const [value, ...more] = [x, ...given.slice(0, takes)].map((one) => numberOf(one)) as [number, ...number[]];
    return isTrue(given[takes]) ? parts(value, ...more)[0] : density(value, ...more);
  };
  distributions[`${name}.DIST.RT`] = numbers((x = 0, ...given) => parts(x, ...given)[1]);
  const place = (side: 0 | 1) =>
    numbers((p = 0, ...given) => {
      if (!(p >= 0 && p <= 1) || Number.isNaN(parts(1, ...given)[0])) return Number.NaN;
      const found = placeOn((x) => parts(x, ...given)[side], p, from, to);
      return Math.abs(found) > 1e299 ? Number.NaN : found;
    });
  distributions[`${name}.INV`] = place(0);
  distributions[`${name}.INV.RT`] = place(1);
}

const ask = (name: string, ...args: Result[]) => distributions[name]?.(...args) ?? null;
/** How many of n come about in all but so few cases. */
const binomialPlace = numbers((n = 0, p = 0, wanted = 0) => {
  if (!(n >= 0 && p >= 0 && p <= 1 && wanted >= 0 && wanted <= 1)) return Number.NaN;
  let [low, high] = [-1, floor(n)];
  while (high - low > 1) {
    const middle = floor((low + high) / 2);
    if (numberOf(ask('BINOM.DIST', middle, n, p, true)) < wanted) low = middle;
    else high = middle;
  }
  return high;
});
const beta = (x: number, a: number, b: number, low = 0, high = 1): [number, number, number, number] => [
  a,
  b,
  x < low || x > high ? Number.NaN : (x - low) / (high - low),
  high - low,
];
const betaDensity = (x = 0, a = 0, b = 0, low?: number, high?: number) => {
  const [, , at, width] = beta(x, a, b, low, high);
  return exp(logGamma(a + b) - logGamma(a) - logGamma(b) + times(a - 1, at) + times(b - 1, 1 - at)) / width;
};
const betaBelow = (x = 0, a = 0, b = 0, low?: number, high?: number) => {
  const [, , at] = beta(x, a, b, low, high);
  return betaParts(a, b, at)[0];
};
const errorBelow = (x: number) => Math.sign(x) * gammaParts(0.5, x * x)[0];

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
  'BINOM.INV': binomialPlace,
  'BINOM.DIST.RANGE': numbers((n = 0, p = 0, from = 0, to = from) => {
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
  PHI: numbers((z = 0) => bell(z)),
  GAUSS: numbers((z = 0) => normalParts(z)[0] - 0.5),
} satisfies Record<string, Work>);

/** Older names. */
const NAMES: Record<string, string> = {
  NORMDIST: 'NORM.DIST',
  NORMINV: 'NORM.INV',
  NORMSINV: 'NORM.S.INV',
  LOGINV: 'LOGNORM.INV',
  CHIDIST: 'CHISQ.DIST.RT',
  CHIINV: 'CHISQ.INV.RT',
  FDIST: 'F.DIST.RT',
  FINV: 'F.INV.RT',
  TINV: 'T.INV.2T',
  GAMMADIST: 'GAMMA.DIST',
  GAMMAINV: 'GAMMA.INV',
  BETAINV: 'BETA.INV',
  EXPONDIST: 'EXPON.DIST',
  WEIBULL: 'WEIBULL.DIST',
  POISSON: 'POISSON.DIST',
  BINOMDIST: 'BINOM.DIST',
  CRITBINOM: 'BINOM.INV',
  CONFIDENCE: 'CONFIDENCE.NORM',
  'ERF.PRECISE': 'ERF',
  'ERFC.PRECISE': 'ERFC',
  'GAMMALN.PRECISE': 'GAMMALN',
};
for (const [old, name] of Object.entries(NAMES)) distributions[old] = (...args) => ask(name, ...args);
/** Those that say less: the sum, or the single value, goes without saying. */
distributions.NORMSDIST = (z) => ask('NORM.S.DIST', z ?? 0, true);
distributions.LOGNORMDIST = (x, mean, width) => ask('LOGNORM.DIST', x ?? 0, mean ?? 0, width ?? 0, true);
distributions.NEGBINOMDIST = (x, n, p) => ask('NEGBINOM.DIST', x ?? 0, n ?? 0, p ?? 0, false);
distributions.HYPGEOMDIST = (k, n, K, N) => ask('HYPGEOM.DIST', k ?? 0, n ?? 0, K ?? 0, N ?? 0, false);
