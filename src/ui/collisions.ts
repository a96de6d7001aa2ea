import { diff3Merge } from 'node-diff3';

import type { Collision } from '@/api/rest';
import { isSame } from '@/shared/isSame';
import { rebased } from '@/shared/lists';

import { choose } from './dialogs';

type Fields = Record<string, unknown>;
/** What has become of one value: before, with the other person, and with this one. */
type Versions = { before: unknown; theirs: unknown; own: unknown };

const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const isList = (value: unknown): value is unknown[] => Array.isArray(value);
/** What tells a record from the others of its list. */
const idOf = (item: unknown) => (isFields(item) ? (item.id ?? item.key) : undefined);
const hasIds = (value: unknown): value is unknown[] => isList(value) && value.every((item) => idOf(item) !== undefined);

/** The person has chosen neither version, and goes on with their own. */
class Undecided extends Error {}

/** "supportEmail" as people would say it. */
const spoken = (name: string) => {
  const words = name.replace(/(Cents|Minor|Json|Ids?)$/, '').replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  return words.charAt(0).toUpperCase() + words.slice(1);
};

const IS_ID = /^[0-9a-f]{8}-[0-9a-f-]{27}$/;

function inWords(value: unknown): string {
  if (typeof value === 'boolean') return value ? 'On' : 'Off';
  if (isList(value)) return value.map(inWords).join('\n') || 'Nothing';
  if (isFields(value)) return Object.values(value).map(inWords).filter(Boolean).join(' · ');
  return typeof value === 'string' && IS_ID.test(value) ? 'Another choice' : String(value ?? '') || 'Nothing';
}

async function ask(name: string, { theirs, own }: Versions) {
  const choice = await choose(
    `A colleague has changed “${spoken(name)}”, too`,
    `Theirs:\n${inWords(theirs)}\n\nYours:\n${inWords(own)}`,
    ['Keep mine', 'Take theirs'],
  );
  if (!choice) throw new Undecided();
  return choice === 'Keep mine' ? own : theirs;
}

/** Paragraph by paragraph, so that people only decide where they have written at the same place. */
async function mergeTexts(name: string, [before, theirs, own]: [string, string, string]) {
  const lines: string[] = [];
  for (const { ok, conflict } of diff3Merge(own.split('\n'), before.split('\n'), theirs.split('\n'))) {
    const [mine, others] = [conflict?.a ?? [], conflict?.b ?? []].map((part) => part.join('\n'));
    if (ok) lines.push(...ok);
    else lines.push(String(await ask(name, { before, theirs: others, own: mine })));
  }
  return lines.join('\n');
}

/** Each record by itself. What one has changed outlives that the other one has removed it. */
async function mergeRecords(name: string, before: unknown[], theirs: unknown[], own: unknown[]) {
  const merged: unknown[] = [];
  for (const id of new Set([...theirs, ...own].map(idOf))) {
    const [was, there, here] = [before, theirs, own].map((list) => list.find((item) => idOf(item) === id));
    const isGone = was && (isSame(was, there) || isSame(was, here)) && !(there && here);
    if (there && here) merged.push(await merge(name, { before: was, theirs: there, own: here }));
    else if (!isGone) merged.push(here ?? there);
  }
  return merged;
}

async function mergeFields(before: Fields, theirs: Fields, own: Fields) {
  const merged: Fields = {};
  for (const name of Object.keys({ ...theirs, ...own }))
    merged[name] = await merge(name, { before: before[name], theirs: theirs[name], own: own[name] });
  return merged;
}

async function merge(name: string, versions: Versions): Promise<unknown> {
  const { before, theirs, own } = versions;
  if (isSame(own, before) || isSame(own, theirs)) return theirs;
  if (isSame(theirs, before)) return own;
  if (typeof own === 'string' && typeof theirs === 'string' && /\n/.test(own + theirs))
    return mergeTexts(name, [String(before ?? ''), theirs, own]);
  if (hasIds(own) && hasIds(theirs)) return mergeRecords(name, hasIds(before) ? before : [], theirs, own);
  if (isList(own) && isList(theirs)) {
    const was = isList(before) ? before : [];
    const isTable = isFields(own[0]) && own.length === was.length && theirs.length === was.length;
    return isTable
      ? Object.values(await mergeFields({ ...was }, { ...theirs }, { ...own }))
      : rebased(theirs, was, own);
  }
  if (isFields(own) && isFields(theirs)) return mergeFields(isFields(before) ? before : {}, theirs, own);
  return ask(name, versions);
}

/**
 * Two people have changed the same fields of a record. What goes together is put together, and where it does not, the
 * person who saves last sees both versions and decides. Gives null when they would rather go on writing.
 */
export const settle = ({ before, theirs, own }: Collision): Promise<Fields | null> =>
  mergeFields(only(before, theirs), theirs, only(own, theirs)).catch((failure) => {
    if (failure instanceof Undecided) return null;
    throw failure;
  });

const only = (fields: Fields, named: Fields) =>
  Object.fromEntries(Object.keys(named).map((name) => [name, fields[name]]));
