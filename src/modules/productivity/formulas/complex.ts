/*
 * Calculates with complex numbers that sheets hold as texts such as "3+4i". Texts are read into
 * two parts, the arithmetic runs on those, and write turns the outcome back into text, except
 * where a plain number is the answer. Bad input makes read throw its error, while write returns
 * one, so callers meet both. The arithmetic helpers drop the letter, so it has to be put back
 * before writing.
 */
import { errors, exact, firstOf, numberOf, type Result, toText, type Value, valuesOf, type Work } from './values';

/** A number with an imaginary part, and the letter that it is written with. */
type Complex = { re: number; im: number; letter?: string };

const { atan2, cos, cosh, exp, hypot, log, sin, sinh } = Math;

/**
 * The lookahead keeps the first group from taking digits that belong to the imaginary part: in
 * "12i" neither 12 nor 1 may count as real, so 12 goes to the second group.
 */
const PARTS =
  /^([-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?(?![\d.]*[ij]))?(?:([-+]?(?:(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?)?)([ij]))?$/i;

/** The longest text that is read as a complex number. Two numbers are never longer, and the pattern would take long. */
const LONGEST = 100;

function read(value: Value): Complex {
  if (value instanceof Error) throw value;
  const text = toText(value).replace(/\s/g, '');
  if (text.length > LONGEST) throw errors.num;
  const [whole, re = '0', im, letter] = PARTS.exec(text) ?? [];
  if (whole === undefined || typeof value === 'boolean') throw errors.num;
  // A letter without digits stands for one of it: "-i" leaves the sign alone, which becomes "-1"
  // and then -1. Without a letter the part is 0.
  const size = im === undefined ? 0 : /\d/.test(im) ? Number(im) : Number(`${im}1`);
  return { re: Number(re), im: size, letter };
}

function write({ re, im, letter = 'i' }: Complex): Result {
  // The sum is enough to find NaN or an infinity in either part, so a division by zero or the
  // logarithm of 0 ends here as an error.
  if (!Number.isFinite(re + im)) return errors.num;
  const [real, rest] = [exact(re), exact(im)];
  if (rest === 0) return String(real);
  const size = Math.abs(rest) === 1 ? '' : String(Math.abs(rest));
  // A real part of 0 is left out, and so is a size of 1: 3 and -1 give "3-i", 0 and 2 give "2i".
  // The plus sign is needed only after a real part.
  return `${real || ''}${rest < 0 ? '-' : real ? '+' : ''}${size}${letter}`;
}

const add = (a: Complex, b: Complex): Complex => ({ re: a.re + b.re, im: a.im + b.im });
const times = (a: Complex, b: Complex): Complex => ({ re: a.re * b.re - a.im * b.im, im: a.re * b.im + a.im * b.re });
const scaled = (a: Complex, size: number): Complex => ({ re: a.re * size, im: a.im * size });
/**
 * Multiplies by the conjugate of b and divides by its squared size: (1+2i) / (1+i) becomes (3+i) /
 * 2, or 1.5+0.5i. If b is 0, Infinity times 0 makes both parts NaN.
 */
const over = (a: Complex, b: Complex): Complex =>
  scaled(times(a, { re: b.re, im: -b.im }), 1 / (b.re * b.re + b.im * b.im));
const logOf = ({ re, im }: Complex): Complex => ({ re: log(hypot(re, im)), im: atan2(im, re) });
const expOf = ({ re, im }: Complex): Complex => ({ re: exp(re) * cos(im), im: exp(re) * sin(im) });
/**
 * Goes through the logarithm, so a root is the principal one: for -4 and 0.5, half of ln 4 + πi
 * leads to about 2i. Zero has no finite logarithm and is decided beforehand: 0 for a positive
 * count, otherwise NaN.
 */
const power = (a: Complex, count: number): Complex =>
  a.re === 0 && a.im === 0 ? { re: count > 0 ? 0 : Number.NaN, im: 0 } : expOf(scaled(logOf(a), count));

const ONE: Complex = { re: 1, im: 0 };
const sine = ({ re, im }: Complex) => ({ re: sin(re) * cosh(im), im: cos(re) * sinh(im) });
const cosine = ({ re, im }: Complex) => ({ re: cos(re) * cosh(im), im: -sin(re) * sinh(im) });
const sineH = ({ re, im }: Complex) => ({ re: sinh(re) * cos(im), im: cosh(re) * sin(im) });
const cosineH = ({ re, im }: Complex) => ({ re: cosh(re) * cos(im), im: sinh(re) * sin(im) });

const CHANGES: Record<string, (number: Complex) => Complex> = {
  IMCONJUGATE: ({ re, im }) => ({ re, im: -im }),
  IMEXP: expOf,
  IMLN: logOf,
  IMLOG2: (number) => scaled(logOf(number), 1 / Math.LN2),
  IMLOG10: (number) => scaled(logOf(number), 1 / Math.LN10),
  IMSQRT: (number) => power(number, 0.5),
  IMSIN: sine,
  IMCOS: cosine,
  IMTAN: (number) => over(sine(number), cosine(number)),
  IMCOT: (number) => over(cosine(number), sine(number)),
  IMSEC: (number) => over(ONE, cosine(number)),
  IMCSC: (number) => over(ONE, sine(number)),
  IMSINH: sineH,
  IMCOSH: cosineH,
  IMSECH: (number) => over(ONE, cosineH(number)),
  IMCSCH: (number) => over(ONE, sineH(number)),
};
/**
 * These answers don't pass through write: they leave as numbers, and the angle of 0 as NaN.
 */
const SIZES: Record<string, (number: Complex) => number> = {
  IMREAL: ({ re }) => re,
  IMAGINARY: ({ im }) => im,
  IMABS: ({ re, im }) => hypot(re, im),
  IMARGUMENT: ({ re, im }) => (re === 0 && im === 0 ? Number.NaN : atan2(im, re)),
};

/**
 * Ranges are spread into their cells and blank ones are skipped, so they can't act as a zero in a
 * product.
 */
const readAll = (args: Result[]) => args.flatMap(valuesOf).flatMap((value) => (value === null ? [] : [read(value)]));
/**
 * The first letter found wins, even if others differ. Where none has one, write falls back on "i".
 */
const letterOf = (numbers: Complex[]) => numbers.find(({ letter }) => letter)?.letter;
const joined =
  (join: (a: Complex, b: Complex) => Complex): Work =>
  (...args) => {
    // Numbers are joined from left to right, which matters for IMSUB and IMDIV: 8, 4 and 2 divide
    // to 1.
    const numbers = readAll(args);
    return write({ ...numbers.reduce(join), letter: letterOf(numbers) });
  };

/**
 * The library reads "2" and not 2, multiplies only the first cell of a range, and has the logarithm of "-2" without its
 * imaginary part.
 */
export const complex: Record<string, Work> = {
  COMPLEX: (re, im, letter = 'i') => {
    const sign = toText(firstOf(letter)) || 'i';
    const [real, rest] = [numberOf(re), numberOf(im)];
    // Only a small i or j is accepted. Adding the parts checks both at once, since NaN in either
    // makes the sum NaN.
    return /^[ij]$/.test(sign) && !Number.isNaN(real + rest)
      ? write({ re: real, im: rest, letter: sign })
      : errors.value;
  },
  IMSUM: joined(add),
  IMPRODUCT: joined(times),
  IMSUB: joined((a, b) => add(a, scaled(b, -1))),
  IMDIV: joined(over),
  IMPOWER: (number = null, count) => {
    const value = read(firstOf(number));
    return write({ ...power(value, numberOf(count)), letter: value.letter });
  },
};
for (const [name, change] of Object.entries(CHANGES))
  complex[name] = (number = null) => {
    const value = read(firstOf(number));
    return write({ ...change(value), letter: value.letter });
  };
for (const [name, sizeOf] of Object.entries(SIZES)) complex[name] = (number = null) => sizeOf(read(firstOf(number)));
