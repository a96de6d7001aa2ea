import { callLibrary } from './library';
import { firstOf, numberOf, type Result, toText } from './values';

const [INCH, POUND, GRAVITY] = [0.0254, 0.45359237, 9.80665];
const [GALLON, IMPERIAL] = [231 * INCH ** 3, 0.00454609];
const LENGTHS = {
  ...{ m: 1, km: 1000, cm: 0.01, mm: 0.001 },
  ...{ in: INCH, ft: 12 * INCH, yd: 36 * INCH, mi: 63_360 * INCH, Nmi: 1852 },
};

/** Squares or cubes of lengths: "km2" and "km^2". */
const powers = (power: number): Record<string, number> =>
  Object.fromEntries(
    Object.entries(LENGTHS).flatMap(([unit, size]) => ['', '^'].map((sign) => [unit + sign + power, size ** power])),
  );

/**
 * The size of units that the library does not know, or has wrong: 1 psi in Pa and 1 km2 in ha are #N/A there, 1 cm3 in
 * l is 10, and 1 tbs in tsp 3.000008.
 */
const KINDS: Record<string, number>[] = [
  { ...LENGTHS, Pica: INCH / 72, Picapt: INCH / 72, pica: INCH / 6 },
  { W: 1, kW: 1000, HP: 745.69987158227, h: 745.69987158227 },
  {
    ...{ Pa: 1, p: 1, hPa: 100, kPa: 1000, MPa: 1e6, atm: 101_325, at: 101_325 },
    ...{ mmHg: 133.322, Torr: 101_325 / 760, psi: (POUND * GRAVITY) / INCH ** 2 },
  },
  {
    ...powers(2),
    ...{ ar: 100, ha: 10_000, Morgen: 2500, uk_acre: 4840 * (36 * INCH) ** 2, us_acre: 4046.872609874252 },
  },
  {
    ...powers(3),
    ...{ l: 1e-3, L: 1e-3, lt: 1e-3, dl: 1e-4, cl: 1e-5, ml: 1e-6, barrel: 42 * GALLON, gal: GALLON },
    ...{ qt: GALLON / 4, pt: GALLON / 8, us_pt: GALLON / 8, cup: GALLON / 16, oz: GALLON / 128, tbs: GALLON / 256 },
    ...{ tsp: GALLON / 768, uk_gal: IMPERIAL, uk_qt: IMPERIAL / 4, uk_pt: IMPERIAL / 8 },
  },
  { T: 1, ga: 1e-4 },
  { J: 1, eV: 1.602176634e-19, ev: 1.602176634e-19 },
];

/** Units of temperature, by where they begin and the size of a degree. The library has none. */
const DEGREES: Record<string, [zero: number, size: number]> = {
  K: [0, 1],
  kel: [0, 1],
  C: [273.15, 1],
  cel: [273.15, 1],
  F: [459.67 * (5 / 9), 5 / 9],
  fah: [459.67 * (5 / 9), 5 / 9],
  Rank: [0, 5 / 9],
  Reau: [273.15, 1.25],
};

export const units: Record<string, (...args: Result[]) => Result> = {
  CONVERT: (...args) => {
    const [value, one, other] = [numberOf(args[0]), toText(firstOf(args[1])), toText(firstOf(args[2]))];
    const [warm, cold] = [DEGREES[one], DEGREES[other]];
    if (warm && cold) return (value * warm[1] + warm[0] - cold[0]) / cold[1];
    const kind = KINDS.find((units) => Object.hasOwn(units, one) && Object.hasOwn(units, other));
    return kind ? (value * (kind[one] ?? 0)) / (kind[other] ?? 1) : callLibrary('CONVERT', args);
  },
};
