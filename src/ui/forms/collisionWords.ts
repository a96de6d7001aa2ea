import { capitalized } from '@/shared/basics/capitals';
import { countLabel } from '@/shared/basics/countLabel';
import { countryByIso } from '@/shared/basics/countries';
import { currencyExponent, formatAmount } from '@/shared/basics/currencies';
import { dateFrom, formatDate, isDate } from '@/shared/basics/days';
import { fingerprint } from '@/shared/basics/fingerprint';
import { isFields } from '@/shared/basics/looseFields';
import { htmlToText } from '@/shared/messageText';
import { choiceInWords } from '@/shared/screenWords';

import { nameOf, recordInWords } from './loadedRecords';

/** The field in question, its record where there are several, and the path of the request. */
export type FieldContext = {
  field: string;
  record?: string;
  currency?: string;
  path?: string;
  /** Whether the value is shown as somebody has typed it, with all its parts. */
  asTyped?: boolean;
};

/** An amount in the record's own currency, where that is known, and without a fraction where there is none. */
function inMoney(amount: number, currency: string | undefined, exponent: number) {
  const digits = Number.isInteger(amount) ? 0 : exponent;
  return currency ? formatAmount(amount, currency, digits) : amount.toFixed(digits);
}

/** The units of numbers, by the ending of their field's name. "Cents" are always hundredths. */
const UNITS: [ending: RegExp, inWords: (value: number, currency?: string) => string][] = [
  [/Cents$/, (value, currency) => inMoney(value / 100, currency, 2)],
  [
    /Minor$/,
    (value, currency) => {
      const exponent = currencyExponent(currency ?? '');
      return inMoney(value / 10 ** exponent, currency, exponent);
    },
  ],
  [/Bps$/, (value) => `${value / 100} %`],
  [/(Min|minutes)$/, (value) => `${value} minutes`],
  [/[hH]ours$/, (value) => `${value}h`],
  [/Days$/, (value) => countLabel(value, 'day')],
];

const IS_DAY = /^\d{4}-\d\d-\d\d(T|$)/;
const IS_ID = /^[0-9a-f]{8}-[0-9a-f-]{27}$/;

const isTold = (part: unknown) => typeof part !== 'boolean' && fingerprint(part) !== '';

/** The value of a field in words. The caller names things of which no screen has loaded the name. */
export function valueInWords(place: FieldContext, value: unknown, unnamed: string): string {
  const { field, path, currency, asTyped } = place;
  const inWords = (part: unknown, name = field) => valueInWords({ ...place, field: name }, part, unnamed);
  if (typeof value === 'boolean') return value ? 'On' : 'Off';
  if (Array.isArray(value)) return [...new Set(value.map((part) => inWords(part)))].join('\n') || 'Nothing';
  if (isFields(value)) {
    const parts = Object.entries(value)
      .flatMap(([name, part]) => (isTold(part) ? inWords(part, name) : []))
      .filter(Boolean);
    return (!asTyped && recordInWords(value)) || parts.join('op' in value ? ' ' : ' – ');
  }
  const text = String(value ?? '').trim();
  if (text === '') return 'Nothing';
  if (IS_ID.test(text) || /Ids?$/.test(field)) return nameOf(text) ?? unnamed;
  if (asTyped) return text;
  if (/(Key|^roles)$/.test(field)) return nameOf(text) ?? capitalized(text.replaceAll('_', ' '));
  if (/[cC]ountry$/.test(field)) return countryByIso(text)?.name ?? text;
  if (/[hH]tml$/.test(field)) return htmlToText(text);
  if (IS_DAY.test(text) && isDate(text))
    return formatDate(dateFrom(text), { dateStyle: 'medium', timeStyle: text.includes('T') ? 'short' : undefined });
  const [, inUnits] = UNITS.find(([ending]) => ending.test(field)) ?? [];
  return inUnits ? inUnits(Number(text), currency) : (choiceInWords(field, text, path) ?? text);
}

/** How many characters show around a difference, so that people recognise the place. */
const AROUND = 40;

/** Two texts from where they begin to differ to where they are the same again. */
function whereApart(one: string, other: string): [string, string] {
  let start = 0;
  while (start < one.length && one[start] === other[start]) start++;
  let end = 0;
  while (end < Math.min(one.length, other.length) - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  const cut = (text: string) => {
    const [from, to] = [Math.max(0, start - AROUND), Math.min(text.length, text.length - end + AROUND)];
    return `${from > 0 ? '…' : ''}${text.slice(from, to)}${to < text.length ? '…' : ''}`;
  };
  return [cut(one), cut(other)];
}

/**
 * Two versions in words, where they differ. If both read the same, such as a link that leads elsewhere now, they stand as
 * they were typed.
 */
export function inWordsApart(place: FieldContext, one: unknown, other: unknown, unnamed = 'Another choice') {
  const read = (asTyped: boolean) =>
    whereApart(
      valueInWords({ ...place, asTyped }, one, 'Another choice'),
      valueInWords({ ...place, asTyped }, other, unnamed),
    );
  const [first, second] = read(false);
  return first === second ? read(true) : [first, second];
}
