import { errors, firstOf, numberOf, type Result, toText } from './values';

const [INCH, POUND, GRAVITY, CALORIE] = [0.0254, 0.45359237, 9.80665, 4.1868];
const [FOOT, YARD, MILE, SEA_MILE] = [12 * INCH, 36 * INCH, 63_360 * INCH, 1852];
const [GALLON, IMPERIAL] = [231 * INCH ** 3, 0.00454609];
const SURVEY = (1200 / 3937) * 5280;

/**
 * The size of each unit, in the one that stands first. Those of the second group may have prefixes: "km", "mg". The
 * library makes 100 l of a "dm3" and 10 of a "cm3", 1.6 J of an "eV", and has neither temperatures nor "psi" in "Pa".
 */
const KINDS: [plain: Record<string, number>, scaled: Record<string, number>][] = [
  [
    {
      ...{ lbm: POUND, ozm: POUND / 16, grain: POUND / 7000, sg: (POUND * GRAVITY) / FOOT },
      ...{ stone: 14 * POUND, cwt: 100 * POUND, shweight: 100 * POUND, ton: 2000 * POUND },
      ...{ lcwt: 112 * POUND, uk_cwt: 112 * POUND, hweight: 112 * POUND },
      ...{ uk_ton: 2240 * POUND, LTON: 2240 * POUND, brton: 2240 * POUND },
    },
    { g: 0.001, u: 1.6605390666e-27 },
  ],
  [
    {
      mi: MILE,
      Nmi: SEA_MILE,
      in: INCH,
      ft: FOOT,
      yd: YARD,
      ell: 45 * INCH,
      survey_mi: SURVEY,
      Picapt: INCH / 72,
      Pica: INCH / 72,
      pica: INCH / 6,
    },
    { m: 1, ang: 1e-10, ly: 9_460_730_472_580_800, parsec: 3.085677581491367e16, pc: 3.085677581491367e16 },
  ],
  [
    { yr: 31_557_600, day: 86_400, d: 86_400, hr: 3600, mn: 60, min: 60 },
    { s: 1, sec: 1 },
  ],
  [
    { psi: (POUND * GRAVITY) / INCH ** 2, Torr: 101_325 / 760 },
    { Pa: 1, p: 1, atm: 101_325, at: 101_325, mmHg: 133.322 },
  ],
  [{ lbf: POUND * GRAVITY }, { N: 1, dyn: 1e-5, dy: 1e-5, pond: GRAVITY / 1000 }],
  [
    {
      HPh: 2_684_519.5368856,
      hh: 2_684_519.5368856,
      flb: POUND * GRAVITY * FOOT,
      BTU: 1055.05585262,
      btu: 1055.05585262,
    },
    { J: 1, e: 1e-7, c: 4.184, cal: CALORIE, eV: 1.602176634e-19, ev: 1.602176634e-19, Wh: 3600, wh: 3600 },
  ],
  [
    { HP: 745.69987158227, h: 745.69987158227, PS: 735.49875 },
    { W: 1, w: 1 },
  ],
  [{}, { T: 1, ga: 1e-4 }],
  [
    {
      ...{ tsp: GALLON / 768, tspm: 5e-6, tbs: GALLON / 256, oz: GALLON / 128, cup: GALLON / 16, pt: GALLON / 8 },
      ...{ us_pt: GALLON / 8, uk_pt: IMPERIAL / 8, qt: GALLON / 4, uk_qt: IMPERIAL / 4, gal: GALLON, uk_gal: IMPERIAL },
      ...{ barrel: 42 * GALLON, bushel: 2150.42 * INCH ** 3, in3: INCH ** 3, 'in^3': INCH ** 3, ft3: FOOT ** 3 },
      ...{ 'ft^3': FOOT ** 3, yd3: YARD ** 3, 'yd^3': YARD ** 3, mi3: MILE ** 3, 'mi^3': MILE ** 3 },
      ...{
        Nmi3: SEA_MILE ** 3,
        'Nmi^3': SEA_MILE ** 3,
        GRT: 100 * FOOT ** 3,
        regton: 100 * FOOT ** 3,
        MTON: 40 * FOOT ** 3,
      },
    },
    { l: 0.001, L: 0.001, lt: 0.001 },
  ],
  [
    {
      ...{ uk_acre: 4840 * YARD ** 2, us_acre: SURVEY ** 2 / 640, ft2: FOOT ** 2, 'ft^2': FOOT ** 2, in2: INCH ** 2 },
      ...{ 'in^2': INCH ** 2, yd2: YARD ** 2, 'yd^2': YARD ** 2, mi2: MILE ** 2, 'mi^2': MILE ** 2, Morgen: 2500 },
      ...{ Nmi2: SEA_MILE ** 2, 'Nmi^2': SEA_MILE ** 2, ha: 10_000 },
    },
    { ar: 100 },
  ],
  [{}, { bit: 1, byte: 8 }],
  [
    { admkn: 0.514773333333333, kn: SEA_MILE / 3600, mph: MILE / 3600 },
    { 'm/s': 1, 'm/sec': 1, 'm/h': 1 / 3600, 'm/hr': 1 / 3600 },
  ],
];

const PREFIXES: Record<string, number> = {
  ...{ Y: 1e24, Z: 1e21, E: 1e18, P: 1e15, T: 1e12, G: 1e9, M: 1e6, k: 1e3, h: 100, da: 10, e: 10 },
  ...{ d: 0.1, c: 0.01, m: 1e-3, u: 1e-6, n: 1e-9, p: 1e-12, f: 1e-15, a: 1e-18, z: 1e-21, y: 1e-24 },
};
/** Prefixes for bits and bytes alone. */
const BINARY: Record<string, number> = Object.fromEntries(
  ['ki', 'Mi', 'Gi', 'Ti', 'Pi', 'Ei', 'Zi', 'Yi'].map((prefix, at) => [prefix, 1024 ** (at + 1)]),
);

/** Squares and cubes of lengths: "km2" is a million "m2". */
const POWERS: [sign: RegExp, power: number][] = [
  [/^(.*?)\^?2$/, 2],
  [/^(.*?)\^?3$/, 3],
];
const own = (record: Record<string, number>, name: string) => (Object.hasOwn(record, name) ? record[name] : undefined);

const LONGEST = 12;
/** The kind of a unit, and its size. */
function sizeOf(unit: string): { kind: string; size: number } | undefined {
  if (unit.length > LONGEST) return undefined;
  for (const [kind, [plain, scaled]] of KINDS.entries()) {
    const whole = own(plain, unit) ?? own(scaled, unit);
    if (whole !== undefined) return { kind: `${kind}`, size: whole };
    for (const [name, size] of Object.entries(scaled)) {
      const prefix = unit.endsWith(name) ? unit.slice(0, -name.length) : '';
      const scale = own(PREFIXES, prefix) ?? (/^(bit|byte)$/.test(name) ? own(BINARY, prefix) : undefined);
      if (scale !== undefined) return { kind: `${kind}`, size: size * scale };
    }
  }
  for (const [sign, power] of POWERS) {
    const side = sign.test(unit) ? sizeOf(unit.replace(sign, '$1')) : undefined;
    // Some areas and volumes have units of their own, too, such as litres and acres.
    if (side && side.kind === sizeOf('m')?.kind)
      return { kind: sizeOf(power === 2 ? 'ar' : 'l')?.kind ?? '', size: side.size ** power };
  }
}

/** Units of temperature, by where they begin and the size of a degree. */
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
  CONVERT: (number, from, to) => {
    const [value, one, other] = [numberOf(number), toText(firstOf(from)), toText(firstOf(to))];
    const [warm, cold] = [DEGREES[one], DEGREES[other]];
    if (warm && cold) return (value * warm[1] + warm[0] - cold[0]) / cold[1];
    const [a, b] = [sizeOf(one), sizeOf(other)];
    return a && b && a.kind === b.kind ? (value * a.size) / b.size : errors.na;
  },
};
