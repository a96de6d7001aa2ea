import type { Changed } from '@/api/rest';
import { isFields } from '@/shared/basics/looseFields';
import { fieldInWords } from '@/shared/screenWords';
import { loadMembers } from '@/ui/lists/useMembers';

import { idOf, isList, isSame, readJson, typeOf } from './collisions';
import { type FieldContext, inWordsApart } from './collisionWords';
import { currencyAt, currencyIn, recordInWords } from './loadedRecords';

/** How many changes are told. Nobody reads more in a line below a button. */
const MOST = 4;

/** The entries of two lists side by side: by their ids, or else by their places between those that are the same. */
function pairsOf(before: unknown[], now: unknown[]): [unknown, unknown][] {
  const ids = [...before, ...now].map(idOf);
  if (!ids.includes(undefined))
    return [...new Set(ids)].map((id) => [before.find((one) => idOf(one) === id), now.find((one) => idOf(one) === id)]);
  for (const end of [0, -1])
    if (before.length > 0 && now.length > 0 && isSame(before.at(end), now.at(end))) {
      const others = (list: unknown[]) => (end === 0 ? list.slice(1) : list.slice(0, -1));
      return pairsOf(others(before), others(now));
    }
  const longer = before.length > now.length ? before : now;
  return longer.map((_, at) => [before[at], now[at]]);
}

type Place = FieldContext & { label: string };

/** A line for each difference, as deep within the two values as it lies. */
function linesOf(place: Place, before: unknown, now: unknown): string[] {
  const { field, label, record, path } = place;
  if (isSame(before, now)) return [];
  if (/Json$/.test(field)) return linesOf({ ...place, field: field.slice(0, -4) }, readJson(before), readJson(now));
  if (isList(before) && isList(now) && [...before, ...now].some(isFields))
    return pairsOf(before, now).flatMap(([was, is]) => linesOf(place, was, is));
  if (isFields(before) && isFields(now) && typeOf(before) === typeOf(now))
    return Object.keys({ ...before, ...now }).flatMap((name) => {
      const inner = { ...place, field: name, label: fieldInWords(name, path), record: recordInWords(now) ?? record };
      return linesOf(inner, before[name], now[name]);
    });
  const [, there] = inWordsApart(place, before, now);
  return [`${label}${record ? ` of “${record}”` : ''}: ${there}`];
}

/** What others have made of a record since a person saw it, a line for each change. */
export async function whatChanged(changed: Changed, path: string) {
  await loadMembers(); // Most ids are people's.
  const currency = currencyIn(Object.fromEntries(changed.map(({ name, now }) => [name, now]))) ?? currencyAt(path);
  const lines = changed.flatMap(({ name, label, before, now }) =>
    linesOf({ field: name, label, path, currency }, before, now),
  );
  const others = lines.length - MOST;
  return [...lines.slice(0, MOST), ...(others > 0 ? [`And ${others} more`] : [])].join('\n');
}
