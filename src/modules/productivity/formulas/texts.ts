import { format } from 'numfmt';

import { colLabel } from '@/shared/workbook';

import { isLike } from './criteria';
import { callLibrary } from './library';
import { rounding } from './rounding';
import { MOST_CELLS } from './spreading';
import {
  errors,
  firstOf,
  isTrue,
  joined,
  numberOf,
  type Result,
  toText,
  type Value,
  valuesOf,
  type Work,
} from './values';

const textOf = (result?: Result) => toText(firstOf(result));

/** A text in pieces, with the separators at the odd places. An empty one separates nothing. */
function cut(text: string, signs: Result | undefined, isLoose?: Result): string[] {
  const parts = valuesOf(signs).map((sign) => toText(sign).replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  const known = parts.filter(Boolean).join('|');
  return known ? text.split(new RegExp(`(${known})`, isTrue(isLoose) ? 'i' : '')) : [text];
}

/** The text before or after a separator. Of several, one can be chosen, from the end where its number is below 0. */
const beside =
  (isBefore: boolean): Work =>
  (text, sign, which, isLoose, isEndSign, missing) => {
    const pieces = cut(textOf(text), sign, isLoose);
    const wanted = Math.trunc(numberOf(which ?? 1));
    const at = wanted < 0 ? pieces.length + 2 * wanted : 2 * wanted - 1;
    if (at > 0 && at < pieces.length) return (isBefore ? pieces.slice(0, at) : pieces.slice(at + 1)).join('');
    return isTrue(isEndSign) ? (isBefore === wanted > 0 ? textOf(text) : '') : (missing ?? errors.na);
  };

/** The place of a text in another one. "*" and "?" stand for anything. */
function search(part: string, text: string, from: number): Value {
  const pattern = `${part.toLowerCase()}*`;
  const whole = text.toLowerCase();
  if (!/[*?~]/.test(part)) return whole.indexOf(part.toLowerCase(), from) + 1 || errors.value;
  if (!isLike(whole.slice(from), `*${pattern}`)) return errors.value;
  let at = from;
  while (!isLike(whole.slice(at), pattern)) at++;
  return at + 1;
}

/** A number as a text with so many decimals. Below 0 they are tens and hundreds. */
function written(number: Result | undefined, digits: Result, whole: string, whichever = (pattern: string) => pattern) {
  const [value, count] = [numberOf(rounding.ROUND?.(number ?? null, digits)), numberOf(digits)];
  if (Number.isNaN(value + count)) return errors.value;
  return format(whichever(count >= 1 ? `${whole}.${'0'.repeat(Math.min(count, 127))}` : whole), value);
}

export const texts: Record<string, Work> = {
  TEXTBEFORE: beside(true),
  TEXTAFTER: beside(false),
  TEXTSPLIT: (text, columnSigns, rowSigns, skipsEmpty, isLoose, filling) => {
    const split = (whole: string, signs?: Result) =>
      cut(whole, signs, isLoose).filter((piece, at) => at % 2 === 0 && (piece || !isTrue(skipsEmpty)));
    const rows = split(textOf(text), rowSigns).map((row) => split(row, columnSigns));
    const width = rows.reduce((most, row) => Math.max(most, row.length), 0);
    if (rows.length * width > MOST_CELLS) return errors.calc;
    return rows.map((row) => Array.from({ length: width }, (_, at) => row[at] ?? firstOf(filling ?? errors.na)));
  },
  SEARCH: (part, text, from) => search(textOf(part), textOf(text), Math.max(0, numberOf(from ?? 1) - 1)),
  PROPER: (text) =>
    textOf(text)
      .toLowerCase()
      .replace(/(^|\P{L})\p{L}/gu, (letters) => letters.toUpperCase()),
  /**
   * ADDRESS writes a reference. The third argument is 1 for $C$5, 2 for C$5, 3 for $C5 and 4 for C5; the fourth, FALSE,
   * writes R5C3.
   */
  ADDRESS: (row, column, kind, isLettered, sheet) => {
    const [down, right, way] = [numberOf(row), numberOf(column), numberOf(kind ?? 1)];
    const [isRowFixed, isColumnFixed] = [way < 3, way % 2 === 1];
    if (isTrue(isLettered ?? true) && !(down >= 1 && right >= 1)) return errors.value;
    const name = textOf(sheet).replace(/^.*\W.*$/s, (words) => `'${words.replaceAll("'", "''")}'`);
    const numbered = `R${isRowFixed ? down : `[${down}]`}C${isColumnFixed ? right : `[${right}]`}`;
    const lettered = `${isColumnFixed ? '$' : ''}${colLabel(right - 1)}${isRowFixed ? '$' : ''}${down}`;
    return `${name && `${name}!`}${isTrue(isLettered ?? true) ? lettered : numbered}`;
  },
  REPLACE: (text, from, count, part) => {
    const [whole, start, length] = [textOf(text), Math.trunc(numberOf(from)) - 1, Math.trunc(numberOf(count))];
    if (!(start >= 0 && length >= 0)) return errors.value;
    return joined([whole.slice(0, start), textOf(part), whole.slice(start + length)]);
  },
  FIXED: (number, digits = 2, isPlain = false) => written(number, digits, isTrue(isPlain) ? '0' : '#,##0'),
  DOLLAR: (number, digits = 2) => written(number, digits, '$#,##0', (pattern) => `${pattern};(${pattern})`),
  HYPERLINK: (address, text = address) => text,
  REPT: (text, count) => joined(Array(Math.trunc(Math.min(numberOf(count), 32_768))).fill(textOf(text))),
  SUBSTITUTE: (text, old, next, which) => {
    const [whole, part] = [textOf(text), textOf(old)];
    const pieces = part ? whole.split(part) : [whole];
    if (which === undefined) return joined(pieces, textOf(next));
    const at = Math.trunc(numberOf(which));
    if (at < 1) return errors.value;
    const [start, end] = [pieces.slice(0, at).join(part), pieces.slice(at).join(part)];
    return at < pieces.length ? joined([start, end], textOf(next)) : whole;
  },
  TEXT: (value, pattern) => {
    const number = numberOf(value);
    const isText = typeof firstOf(value) === 'boolean' || Number.isNaN(number);
    return isText || textOf(pattern) ? format(textOf(pattern), isText ? textOf(value) : number) : '';
  },
  EXACT: (one, other) => textOf(one) === textOf(other),
  TEXTJOIN: (sign, skip, ...parts) => {
    const all = parts.flatMap(valuesOf).map(toText);
    return joined(
      all.filter((text) => text || !isTrue(skip ?? true)),
      textOf(sign),
    );
  },
};
/** The library takes only texts here, and no numbers. */
for (const name of ['CLEAN', 'CODE', 'UNICODE']) texts[name] = (text) => callLibrary(name, [textOf(text)]);
/** Half a letter counts as none. */
for (const name of ['LEFT', 'MID', 'RIGHT'])
  texts[name] = (text, ...counts) =>
    callLibrary(name, [text ?? null, ...counts.map((one) => Math.trunc(numberOf(one)))]);
for (const name of ['CONCAT', 'CONCATENATE']) texts[name] = (...parts) => joined(parts.flatMap(valuesOf).map(toText));
