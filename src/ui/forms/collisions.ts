import { diff3Merge } from 'node-diff3';

import type { Collision } from '@/api/rest';
import { fingerprint } from '@/shared/basics/fingerprint';
import { asFields, type Fields, isFields } from '@/shared/basics/looseFields';
import { freeAddress } from '@/shared/basics/slugs';

import { ask, each, Undecided, type Versions } from './askWhich';
import type { FieldContext } from './collisionWords';
import { currencyAt, currencyIn, recordInWords } from './loadedRecords';

export const isSame = (one: unknown, other: unknown) => fingerprint(one) === fingerprint(other);

export const typeOf = (item: unknown) => asFields(item).type;

/** Whether all three are of one type, such as the same step of a flow. Then they have the same fields. */
const isAlike = ({ before, theirs, own }: Versions) =>
  typeOf(before) !== undefined && typeOf(before) === typeOf(theirs) && typeOf(before) === typeOf(own);

/**
 * Merges neighbouring rows that both have touched, as texts. A row at either end that only one of them has changed is
 * taken as it is.
 */
async function mergeTouched(place: FieldContext, rows: Versions<string[]>): Promise<unknown[]> {
  const { before, theirs, own } = rows;
  const read = (side: string[]) => side.map((row) => JSON.parse(row));
  if (before.every((row) => row === '""')) return read([...theirs, ...own]);
  const without = (end: number) => {
    const others = each(rows, (side) => (end === 0 ? side.slice(1) : side.slice(0, -1)));
    return mergeTouched(place, others);
  };
  for (const end of [0, -1])
    for (const [one, other] of [[theirs, own] as const, [own, theirs] as const]) {
      const row = one.at(end);
      // Where the number of rows has changed, this row may not be the same one.
      if (row === undefined || one.length !== before.length || other.at(end) !== before.at(end)) continue;
      const others = await without(end);
      return end === 0 ? [...read([row]), ...others] : [...others, ...read([row])];
    }
  const first = each(rows, (side) => read(side.slice(0, 1))[0]);
  return isAlike(first) ? [await merge(place, first), ...(await without(0))] : ask(place, each(rows, read));
}

/**
 * Merges paragraphs, or rows without a name. What both have added stays; where both have changed the same, the person
 * decides.
 */
async function mergeRows(place: FieldContext, versions: Versions<unknown[]>) {
  const { before, theirs, own } = each(versions, (rows) => rows.map((row) => JSON.stringify(row)));
  const merged: unknown[] = [];
  for (const { ok, conflict } of diff3Merge(own, before, theirs)) {
    const touched = { before: conflict?.o ?? [], theirs: conflict?.b ?? [], own: conflict?.a ?? [] };
    merged.push(...(ok ? ok.map((row) => JSON.parse(row)) : await mergeTouched(place, touched)));
  }
  return merged;
}

/** The id of an entry within its list. */
export const idOf = (item: unknown) =>
  isFields(item) ? (item.id ?? item.key ?? item.weekday ?? item.preset ?? item.email) : item;

/** Whether both have added something that has got the same key: "q3" is another question in each. */
const areTwo = ({ before, theirs, own }: Versions) =>
  before === undefined && asFields(own).key !== undefined && recordInWords(theirs) !== recordInWords(own);

/**
 * Merges the entries of a list one by one, in the order that the two have given them. A change outlives that the other
 * one has removed the entry.
 */
async function mergeEntries(place: FieldContext, versions: Versions<unknown[]>) {
  const ids = each(versions, (list) => list.map((item) => String(idOf(item))));
  const inOrder = diff3Merge(ids.own, ids.before, ids.theirs).flatMap(
    ({ ok, conflict }) => ok ?? [...(conflict?.b ?? []), ...(conflict?.a ?? [])],
  );
  const merged: unknown[] = [];
  for (const id of new Set([...inOrder, ...ids.theirs, ...ids.own])) {
    const entry = each(versions, (list) => list.find((item) => String(idOf(item)) === id));
    const { before, theirs, own } = entry;
    if (theirs !== undefined && own !== undefined && areTwo(entry)) {
      const key = freeAddress(id, (taken) => [...ids.theirs, ...ids.own].includes(taken));
      merged.push(theirs, { ...asFields(own), key });
    } else if (theirs !== undefined && own !== undefined) merged.push(await merge(place, entry));
    else if (before === undefined || !isSame(before, theirs ?? own)) merged.push(theirs ?? own);
  }
  return merged;
}

/** Fields that say one thing together, such as when something is. Half of each version would say what nobody has meant. */
const TOGETHER = [
  ['startAt', 'endAt'],
  ['quietStart', 'quietEnd'],
  ['startDate', 'endDate', 'dueDate'],
  ['status', 'assigneeId'],
  ['stageKey', 'lostReason'],
  ['amountCents', 'currency'],
  ['priceCents', 'depositCents'],
  ['locationKind', 'locationLabel'],
  ['address', 'stateRegion', 'country'],
  ['billingCountry', 'billingStateCode'],
  ['restricted', 'readerIds'],
];

async function mergeFields(owner: Omit<FieldContext, 'field'>, versions: Versions<Fields>) {
  const { before, theirs, own } = versions;
  const merged: Fields = {};
  const isOpen = (field: string) =>
    [before, theirs].every((other) => !isSame(own[field], other[field])) && !isSame(theirs[field], before[field]);
  for (const fields of TOGETHER.map((all) => all.filter(isOpen))) {
    const [field] = fields;
    if (!field || fields.length === 1) continue;
    const named = Object.fromEntries(fields.map((name) => [name, null]));
    const sides = each(versions, (side) => only(side, named));
    Object.assign(merged, await ask({ ...owner, field }, sides, fields));
  }
  for (const field of Object.keys({ ...theirs, ...own }))
    if (!(field in merged))
      merged[field] = await merge(
        { ...owner, field },
        each(versions, (fields) => fields[field]),
      );
  return merged;
}

const only = (fields: Fields, named: Fields) =>
  Object.fromEntries(Object.keys(named).map((name) => [name, fields[name]]));

const isText = (value: unknown): value is string => typeof value === 'string';
export const readJson = (text: unknown) => JSON.parse(String(text || '{}'));
export const isList = (value: unknown): value is unknown[] => Array.isArray(value);

async function merge(place: FieldContext, versions: Versions): Promise<unknown> {
  const { before, theirs, own } = versions;
  if (isSame(own, before) || isSame(own, theirs)) return theirs;
  if (isSame(theirs, before)) return own;
  if (/Json$/.test(place.field)) {
    const field = place.field.slice(0, -4);
    return JSON.stringify(await merge({ ...place, field }, each(versions, readJson)));
  }
  if (isText(own) && isText(theirs) && /\n/.test(own + theirs)) {
    const paragraphs = each(versions, (text) => String(text ?? '').split('\n'));
    return (await mergeRows(place, paragraphs)).join('\n');
  }
  if (isList(own) && isList(theirs)) {
    const hasIds = [...theirs, ...own].every((item) => idOf(item) !== undefined);
    return (hasIds ? mergeEntries : mergeRows)(place, { before: isList(before) ? before : [], theirs, own });
  }
  // The fields of one kind of trigger make no sense with another.
  const kinds = [typeOf(own), typeOf(theirs)];
  const isOneKind = idOf(own) !== undefined || kinds[0] === kinds[1] || kinds.includes(typeOf(before));
  if (isFields(own) && isFields(theirs) && idOf(own) === idOf(theirs) && isOneKind) {
    const record = recordInWords(before) ?? place.record;
    const currency = currencyIn(own, theirs, before) ?? place.currency;
    return mergeFields({ ...place, record, currency }, { before: isFields(before) ? before : {}, theirs, own });
  }
  return ask(place, versions);
}

/**
 * Settles a collision: two people have changed the same fields of a record. Their changes are merged, and where that
 * can't be, the person who saves last sees both versions and decides. Gives null when they would rather go on writing.
 */
export const settle = ({ before, theirs, own, path }: Collision): Promise<Fields | null> =>
  mergeFields(
    { currency: currencyIn(own, theirs, before) ?? currencyAt(path), path },
    { before: only(before, theirs), theirs, own: only(own, theirs) },
  ).catch((failure) => {
    if (failure instanceof Undecided) return null;
    throw failure;
  });
