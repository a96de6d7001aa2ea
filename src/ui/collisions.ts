import { diff3Merge } from 'node-diff3';

import type { Collision } from '@/api/rest';
import { fingerprint } from '@/shared/fingerprint';
import { type Fields, isFields } from '@/shared/looseFields';

import { currencyIn, fieldInWords, recordInWords, valueInWords, whereApart } from './collisionWords';
import { choose } from './dialogs';
import { loadMembers } from './useMembers';

/** What has become of one thing: before, with the other person, and with this one. */
type Versions<Thing = unknown> = { before: Thing; theirs: Thing; own: Thing };
/** The record that is looked at, where there are several, and its currency. */
type Owner = { record?: string; currency?: string };
type Place = Owner & { field: string };

const isSame = (one: unknown, other: unknown) => fingerprint(one) === fingerprint(other);

const each = <Thing, Part>({ before, theirs, own }: Versions<Thing>, read: (thing: Thing) => Part): Versions<Part> => ({
  before: read(before),
  theirs: read(theirs),
  own: read(own),
});

/** The person has chosen neither version, and goes on with their own. */
class Undecided extends Error {}

async function ask<Thing>({ field, record, currency }: Place, { theirs, own }: Versions<Thing>): Promise<Thing> {
  if (/Ids?$/.test(field)) await loadMembers(); // Most ids are people's.
  const place = `“${fieldInWords(field)}”${record ? ` of “${record}”` : ''}`;
  const [other, mine] = whereApart(
    valueInWords(field, theirs, 'Another choice', currency),
    valueInWords(field, own, 'What you have chosen', currency),
  );
  const message = `There now:\n${other}\n\nYours:\n${mine}`;
  // It may have been a colleague, or the same person on another device.
  const choice = await choose(`${place} has changed elsewhere meanwhile`, message, ['Keep mine', 'Take the other']);
  if (!choice) throw new Undecided();
  return choice === 'Keep mine' ? own : theirs;
}

/** Paragraphs, or rows without a name. What both have added stays; where both have changed the same, they decide. */
async function mergeRows(place: Place, versions: Versions<unknown[]>) {
  const { before, theirs, own } = each(versions, (rows) => rows.map((row) => JSON.stringify(row)));
  const merged: unknown[] = [];
  for (const { ok, conflict } of diff3Merge(own, before, theirs)) {
    const parts = { before: conflict?.o ?? [], theirs: conflict?.b ?? [], own: conflict?.a ?? [] };
    const rows = each(parts, (part) => part.map((row) => JSON.parse(row)));
    if (ok) merged.push(...ok.map((row) => JSON.parse(row)));
    else if (rows.before.every((row) => row === '')) merged.push(...rows.theirs, ...rows.own);
    else merged.push(...(await ask(place, rows)));
  }
  return merged;
}

/** What tells an entry from the others of its list. */
const idOf = (item: unknown) =>
  isFields(item) ? (item.id ?? item.key ?? item.weekday ?? item.preset ?? item.email) : item;

/**
 * Each entry by itself, in the order that the two have given them. What one has changed outlives that the other one has
 * removed it.
 */
async function mergeEntries(place: Place, versions: Versions<unknown[]>) {
  const ids = each(versions, (list) => list.map((item) => String(idOf(item))));
  const inOrder = diff3Merge(ids.own, ids.before, ids.theirs).flatMap(
    ({ ok, conflict }) => ok ?? [...(conflict?.b ?? []), ...(conflict?.a ?? [])],
  );
  const merged: unknown[] = [];
  for (const id of new Set([...inOrder, ...ids.theirs, ...ids.own])) {
    const entry = each(versions, (list) => list.find((item) => String(idOf(item)) === id));
    const { before, theirs, own } = entry;
    if (theirs !== undefined && own !== undefined) merged.push(await merge(place, entry));
    else if (before === undefined || !isSame(before, theirs ?? own)) merged.push(theirs ?? own);
  }
  return merged;
}

async function mergeFields(owner: Owner, versions: Versions<Fields>) {
  const merged: Fields = {};
  for (const field of Object.keys({ ...versions.theirs, ...versions.own }))
    merged[field] = await merge(
      { ...owner, field },
      each(versions, (fields) => fields[field]),
    );
  return merged;
}

const isText = (value: unknown): value is string => typeof value === 'string';
const readJson = (text: unknown) => JSON.parse(String(text || '{}'));
const isList = (value: unknown): value is unknown[] => Array.isArray(value);

async function merge(place: Place, versions: Versions): Promise<unknown> {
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
  if (isFields(own) && isFields(theirs) && idOf(own) === idOf(theirs)) {
    const record = recordInWords(before) ?? place.record;
    const currency = currencyIn(own, theirs, before) ?? place.currency;
    return mergeFields({ record, currency }, { before: isFields(before) ? before : {}, theirs, own });
  }
  return ask(place, versions);
}

const only = (fields: Fields, named: Fields) =>
  Object.fromEntries(Object.keys(named).map((name) => [name, fields[name]]));

/**
 * Two people have changed the same fields of a record. What goes together is put together, and where it does not, the
 * person who saves last sees both versions and decides. Gives null when they would rather go on writing.
 */
export const settle = ({ before, theirs, own }: Collision): Promise<Fields | null> =>
  mergeFields(
    { currency: currencyIn(own, theirs, before) },
    { before: only(before, theirs), theirs, own: only(own, theirs) },
  ).catch((failure) => {
    if (failure instanceof Undecided) return null;
    throw failure;
  });
