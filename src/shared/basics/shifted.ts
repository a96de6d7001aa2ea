const PLAIN = '0123456789+-n−–';
const SHIFTED: Record<string, string> = { sup: '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻ⁿ⁻⁻', sub: '₀₁₂₃₄₅₆₇₈₉₊₋ₙ₋₋' };

/** Raised or lowered digits: the 2 of "m²" or of "H₂O". Words stay as they are. */
export function shifted(text: string, tag: string) {
  const signs = SHIFTED[tag];
  return signs && /^[\d+n−–-]+$/.test(text) ? [...text].map((sign) => signs[PLAIN.indexOf(sign)]).join('') : text;
}
