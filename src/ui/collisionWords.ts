import { currencyExponent, formatAmount } from '@/shared/currencies';
import { dateFrom, formatDate, isDate } from '@/shared/days';
import { isFields } from '@/shared/looseFields';

import { queryClient } from './queryClient';

/** Fields whose names nobody would guess. */
const NAMES: Record<string, string> = { html: 'Message', ranges: 'Hours' };

/** In the record's own currency, where that is known, and without a fraction where there is none. */
function inMoney(amount: number, currency: string | undefined, exponent: number) {
  const digits = Number.isInteger(amount) ? 0 : exponent;
  return currency ? formatAmount(amount, currency, digits) : amount.toFixed(digits);
}

/** How numbers are meant whose fields are called so. "Cents" are hundredths in all the world. */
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
  [/Min$/, (value) => `${value} minutes`],
];

/** "supportEmail" as people would say it. */
export function fieldInWords(name: string) {
  const words = name
    .replace(/(Cents|Minor|Bps|Min|Keys?|Ids?)$/, '')
    .replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  return NAMES[name] ?? words.charAt(0).toUpperCase() + words.slice(1);
}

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

/** What stands behind an id or a key, where a screen has loaded it. */
function nameOf(id: string): string | undefined {
  const loaded = new Set<unknown>(
    queryClient
      .getQueryCache()
      .getAll()
      .map(({ state }) => state.data),
  );
  // It grows meanwhile by what is in each.
  for (const value of loaded) {
    const name = isFields(value) && [value.id, value.userId, value.key].includes(id) && recordInWords(value);
    if (name) return name;
    if (typeof value === 'object' && value !== null) for (const part of Object.values(value)) loaded.add(part);
  }
}

const IS_ID = /^[0-9a-f]{8}-[0-9a-f-]{27}$/;

/** What a field holds. The caller says how to speak of a thing whose name is not known here. */
export function valueInWords(name: string, value: unknown, unnamed: string, currency?: string): string {
  const inWords = (part: unknown) => valueInWords(name, part, unnamed, currency);
  if (typeof value === 'boolean') return value ? 'On' : 'Off';
  if (Array.isArray(value)) return value.map(inWords).join('\n') || 'Nothing';
  if (isFields(value)) return recordInWords(value) ?? Object.values(value).map(inWords).join(' – ');
  const text = String(value ?? '').trim();
  if (IS_ID.test(text)) return nameOf(text) ?? unnamed;
  if (/Key$/.test(name)) return nameOf(text) ?? text;
  if (text.includes('T') && isDate(text))
    return formatDate(dateFrom(text), { dateStyle: 'medium', timeStyle: 'short' });
  const [, inUnits] = (text && UNITS.find(([ending]) => ending.test(name))) || [];
  return inUnits ? inUnits(Number(text), currency) : text || 'Nothing';
}

/** What is shown around a difference, so that people know the place. */
const AROUND = 40;

/** Two texts from where they begin to differ to where they are the same again. */
export function whereApart(one: string, other: string): [string, string] {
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
