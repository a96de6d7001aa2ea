/*
 * Gives each distribution in KINDS a density at x and the shares of the chance on either side of
 * it. The shares come from the incomplete gamma and beta functions, whose own pairs are halved,
 * reversed or passed on. Parameters refused by above0 or share become NaN, which runs on through
 * the arithmetic instead of throwing.
 */
import { betaParts, gammaParts, logChoose, logGamma } from './curves';

/**
 * Both sides are carried because 1 - below would lose a small upper tail: at z = 10 below rounds
 * to 1, while above is still about 7.6e-24. For counts, below includes x itself.
 */
type Parts = [below: number, above: number];

/** A distribution: how likely it is that something happens exactly, at most, or more often than a number of times. */
type Distribution = {
  /** How many parameters the distribution takes. */
  takes: number;
  density: (x: number, ...given: number[]) => number;
  parts: (x: number, ...given: number[]) => Parts;
  from?: number;
  /** The further functions that other programs have for it. */
  has?: ('DIST.RT' | 'INV' | 'INV.RT')[];
};

const { exp, log, sqrt, PI, floor } = Math;
export const bell = (z: number) => exp((-z * z) / 2) / sqrt(2 * PI);
export const above0 = (x: number) => (x > 0 ? x : Number.NaN);
const share = (p: number) => (p >= 0 && p <= 1 ? p : Number.NaN);
/** n · log x, which is 0 where n is 0. */
export const times = (n: number, x: number) => (n === 0 ? 0 : n * log(x));

export function normalParts(z: number): Parts {
  if (!Number.isFinite(z)) return z > 0 ? [1, 0] : z < 0 ? [0, 1] : [z, z];
  // The gamma pair splits the chance into within and beyond |z|, and each tail gets half of what
  // is beyond. At z = 0 inner is 0 and outer 1, so both sides are 0.5.
  const [inner, outer] = gammaParts(0.5, (z * z) / 2);
  return z > 0 ? [(1 + inner) / 2, outer / 2] : [outer / 2, (1 + inner) / 2];
}

export function tParts(x: number, freedom: number): Parts {
  // Squaring x drops its sign, so this is the tail beyond |x|, and the sign then decides which
  // side it belongs to. A freedom of 5.9 counts as 5.
  const tail = betaParts(floor(above0(freedom)) / 2, 0.5, floor(freedom) / (floor(freedom) + x * x))[0] / 2;
  return x > 0 ? [1 - tail, tail] : [tail, 1 - tail];
}

/**
 * Adding logarithms and taking exp once keeps large factors from overflowing. With a = 1 and x =
 * 0, times gives 0 instead of NaN, so the density is 1 / b.
 */
const gammaDensity = (x: number, a: number, b: number) =>
  x < 0 ? Number.NaN : exp(times(a - 1, x) - x / above0(b) - a * log(b) - logGamma(above0(a)));

export const KINDS: Record<string, Distribution> = {
  NORM: {
    takes: 2,
    has: ['INV'],
    density: (x, mean, width) => bell((x - mean) / above0(width)) / width,
    parts: (x, mean, width) => normalParts((x - mean) / above0(width)),
  },
  'NORM.S': { takes: 0, has: ['INV'], density: bell, parts: normalParts },
  CHISQ: {
    takes: 1,
    has: ['DIST.RT', 'INV', 'INV.RT'],
    from: 0,
    density: (x, freedom) => gammaDensity(x, floor(freedom) / 2, 2),
    parts: (x, freedom) => gammaParts(floor(freedom) / 2, x / 2),
  },
  GAMMA: {
    takes: 2,
    has: ['INV'],
    from: 0,
    density: gammaDensity,
    parts: (x, a, b) => gammaParts(a, x / above0(b)),
  },
  T: {
    takes: 1,
    has: ['DIST.RT', 'INV'],
    density: (x, freedom) => {
      const n = floor(above0(freedom));
      return exp(logGamma((n + 1) / 2) - logGamma(n / 2) - ((n + 1) / 2) * log(1 + (x * x) / n)) / sqrt(n * PI);
    },
    parts: tParts,
  },
  F: {
    takes: 2,
    has: ['DIST.RT', 'INV', 'INV.RT'],
    from: 0,
    density: (x, one, other) => {
      const [a, b] = [floor(above0(one)) / 2, floor(above0(other)) / 2];
      const size = logGamma(a + b) - logGamma(a) - logGamma(b);
      return exp(size + a * log(a / b) + times(a - 1, x) - (a + b) * log(1 + (a * x) / b));
    },
    parts: (x, one, other) => {
      const [a, b] = [floor(one) / 2, floor(other) / 2];
      // For 4 and 10 degrees of freedom and x = 2.5, a is 2 and b is 5, so the beta function is
      // asked at 5 / (5 + 5) = 0.5.
      return x < 0 ? [Number.NaN, Number.NaN] : betaParts(a, b, (a * x) / (a * x + b));
    },
  },
  POISSON: {
    takes: 1,
    density: (x, mean) => (x < 0 ? Number.NaN : exp(times(floor(x), mean) - mean - logGamma(floor(x) + 1))),
    // At most k events has the chance that the gamma function for k + 1 gives as its upper share,
    // hence the reversal.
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
      // At k = n the second beta parameter would be 0, so the certain answer is given directly.
      return k === n ? [1, 0] : (betaParts(k + 1, n - k, share(p)).reverse() as Parts);
    },
  },
};
