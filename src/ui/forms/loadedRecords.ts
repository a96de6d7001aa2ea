import { formatDate } from '@/shared/basics/days';
import { asFields, isFields } from '@/shared/basics/looseFields';
import { queryClient } from '@/ui/loading/queryClient';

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

/** The name behind an id or a key, where a screen has loaded it. */
export const nameOf = (id: string) => findLoaded(id, recordInWords);

/** The currency of the record that a path names. A request for its amount alone does not say it. */
export const currencyAt = (path = '') =>
  findLoaded(path.split('/').at(-1) ?? '', (record) => currencyIn(record, ...Object.values(asFields(record)).flat()));
