import { capitalized } from '@/shared/basics/capitals';
import { countLabel } from '@/shared/basics/countLabel';
import { countryByIso } from '@/shared/basics/countries';
import { currencyExponent, formatAmount } from '@/shared/basics/currencies';
import { dateFrom, formatDate, isDate } from '@/shared/basics/days';
import { fingerprint } from '@/shared/basics/fingerprint';
import { asFields, isFields } from '@/shared/basics/looseFields';
import { htmlToText } from '@/shared/messageText';
import { choiceInWords } from '@/shared/screenWords';
import { queryClient } from '@/ui/loading/queryClient';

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

/** The currency of the first of these records that names one. */
export const currencyIn = (...records: unknown[]) =>
  records
    .map((record) => isFields(record) && (record.currency ?? record.priceCurrency))
    .find((currency) => typeof currency === 'string' && /^[A-Z]{3}$/.test(currency)) as string | undefined;

/** What people call one of several records. */
export function recordInWords(record: unknown): string | undefined {
  if (!isFields(record)) return;
  const { label, name, fullName, title, preset, weekday, email } = record;
  if (typeof weekday === 'number') return formatDate(new Date(2024, 0, 7 + weekday), { weekday: 'long' });
  return [label, name, fullName, title, preset, email].find((text) => typeof text === 'string' && text !== '') as
    | string
    | undefined;
}

/** What a screen has loaded of the record with this id or key, as the given reading finds it. */
function findLoaded(id: string, read: (record: unknown) => string | undefined): string | undefined {
  // What the screen itself shows comes first, and then what has come last.
  const queries = queryClient
    .getQueryCache()
    .getAll()
    .sort((a, b) => Number(b.isActive()) - Number(a.isActive()) || b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  const loaded = new Set<unknown>(queries.map(({ state }) => state.data));
  // The set grows meanwhile by the parts of each value.
  for (const value of loaded) {
    const found = isFields(value) && [value.id, value.userId, value.key].includes(id) && read(value);
    if (found) return found;
    if (typeof value === 'object' && value !== null) for (const part of Object.values(value)) loaded.add(part);
  }
}

const nameOf = (id: string) => findLoaded(id, recordInWords);

/** The currency of the record that a path names. A request for its amount alone does not say it. */
export const currencyAt = (path = '') =>
  findLoaded(path.split('/').at(-1) ?? '', (record) => currencyIn(record, ...Object.values(asFields(record)).flat()));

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
