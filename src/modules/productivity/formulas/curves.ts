/** The terms that Stirling's formula leaves out, in powers of 1 / x². */
const REST = [1 / 12, -1 / 360, 1 / 1260, -1 / 1680, 1 / 1188, -691 / 360_360, 1 / 156];

/** The logarithm of the gamma function, for numbers above 0. Small ones are led back to larger ones, where it is exact. */
export function logGamma(x: number): number {
  if (!(x > 0)) return Number.NaN;
  let [large, below] = [x, 1];
  while (large < 15) below *= large++;
  const rest = REST.reduceRight((sum, factor) => sum / (large * large) + factor, 0) / large;
  return (large - 0.5) * Math.log(large) - large + Math.log(2 * Math.PI) / 2 + rest - Math.log(below);
}

export const logChoose = (n: number, k: number) => logGamma(n + 1) - logGamma(k + 1) - logGamma(n - k + 1);

const [SMALL, TINY, STEPS] = [1e-16, 1e-300, 20_000];

/** A continued fraction, a1/(b1 + a2/(b2 + …)), from its front. */
function fraction(first: number, partAt: (step: number) => [a: number, b: number]) {
  let [value, c, d] = [first || TINY, first || TINY, 0];
  for (let step = 1; step < STEPS; step++) {
    const [a, b] = partAt(step);
    d = 1 / (b + a * d || TINY);
    c = b + a / c || TINY;
    value *= c * d;
    if (Math.abs(c * d - 1) < SMALL * 4) break;
  }
  return value;
}

/** The shares of the gamma function below x and above it. Each is exact, also where it is close to nothing. */
export function gammaParts(a: number, x: number): [below: number, above: number] {
  if (!(a > 0) || Number.isNaN(x)) return [Number.NaN, Number.NaN];
  if (x <= 0) return [0, 1];
  const factor = Math.exp(a * Math.log(x) - x - logGamma(a));
  if (x > a + 1) {
    const above = factor / fraction(x + 1 - a, (step) => [-step * (step - a), x + 1 - a + 2 * step]);
    return [1 - above, above];
  }
  let [sum, part] = [1 / a, 1 / a];
  for (let step = 1; step < STEPS && part > sum * SMALL; step++) {
    part *= x / (a + step);
    sum += part;
  }
  return [sum * factor, 1 - sum * factor];
}

/** The shares of the beta function, which lies between 0 and 1, below x and above it. */
export function betaParts(a: number, b: number, x: number): [below: number, above: number] {
  if (!(a > 0 && b > 0) || Number.isNaN(x)) return [Number.NaN, Number.NaN];
  if (x <= 0 || x >= 1) return x <= 0 ? [0, 1] : [1, 0];
  if (x > (a + 1) / (a + b + 2)) return betaParts(b, a, 1 - x).reverse() as [number, number];
  const factor = Math.exp(logGamma(a + b) - logGamma(a) - logGamma(b) + a * Math.log(x) + b * Math.log1p(-x)) / a;
  const below =
    factor /
    fraction(1, (step) => {
      const half = Math.floor(step / 2);
      const up = (half * (b - half)) / ((a + 2 * half - 1) * (a + 2 * half));
      const down = (-(a + half) * (a + b + half)) / ((a + 2 * half) * (a + 2 * half + 1));
      return [(step % 2 ? down : up) * x, 1];
    });
  return [below, 1 - below];
}

/** The largest number that is looked at: squares beyond it would be too large for a computer. */
const FAR = 1e150;

/** Where a rising or falling curve has a height. Without an end it is looked for as far as needed. */
export function placeOn(curve: (x: number) => number, height: number, from: number, to: number): number {
  for (const place of [from, 0]) if (Number.isFinite(place) && place >= from && curve(place) === height) return place;
  const [first, last] = [Math.max(from, -FAR), Math.min(to, FAR)];
  const isRising = curve(first) < curve(last);
  const isBefore = (x: number) => curve(x) < height === isRising;
  let [low, high] = [Math.max(from, -1), Math.min(to, 1)];
  while (low > from && !isBefore(low) && low > -1e300) low *= 2;
  while (high < to && isBefore(high) && high < 1e300) high *= 2;
  for (let step = 0; step < 1100; step++) {
    const middle = low > 0 && high / low > 4 ? Math.sqrt(low) * Math.sqrt(high) : low + (high - low) / 2;
    if (middle <= low || middle >= high) break;
    if (isBefore(middle)) low = middle;
    else high = middle;
  }
  return high;
}
