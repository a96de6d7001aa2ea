import { diffIndices } from 'node-diff3';

import { isSame } from '@/shared/isSame';
import { type Fields, isFields } from '@/shared/looseFields';
import { joinWords, wordsOf } from '@/shared/words';

/**
 * What belongs together, such as what a person has typed into a cell or the lists around a line: half a formula and half
 * a number make no cell.
 */
const isWhole = (value: Fields) => 'f' in value || 'v' in value || 'around' in value;

/** Whether an item may have become another one. What is neither named nor holds others has been replaced. */
function isKin(one: unknown, other: unknown) {
  if (!isFields(one) || !isFields(other)) return false;
  return one.id === undefined ? Array.isArray(one.content) && one.type === other.type : one.id === other.id;
}

/** What has gone farther than this counts as new, or a long text that was pasted over another one would take minutes. */
const FAR = 500;

/**
 * What one person has made of a list: what each item became, what was added before it or, at last, behind all, and what
 * stands in the place of items that are gone: there, and not behind what somebody else has added after them.
 */
export function changesOf<Item>(before: Item[], after: Item[]) {
  const became: (Item | undefined)[] = [...before];
  const added: Item[][] = [...before, null].map(() => []);
  const instead: Item[][] = before.map(() => []);
  const texts = (items: Item[]) => items.map((item) => JSON.stringify(item));
  for (const { buffer1, buffer2 } of diffIndices(texts(before), texts(after))) {
    const end = buffer1[0] + buffer1[1];
    let next = buffer2[0];
    const last = next + buffer2[1];
    for (let i = buffer1[0]; i < end; i++) {
      const near = after.slice(next, Math.min(next + FAR, last));
      const at = near.findIndex((item) => isKin(before[i], item));
      became[i] = near[at];
      if (at < 0) continue;
      added[i] = near.slice(0, at);
      next += at + 1;
    }
    const rest = after.slice(next, last);
    if (buffer1[1] > 0) instead[end - 1] = rest;
    else added[end] = rest;
  }
  return { became, added, instead };
}

const startsWith = (list: unknown[], start: unknown[]) => isSame(list.slice(0, start.length), start);

const isWord = (item: unknown) => isFields(item) && 'word' in item;

/** Words go on with the paragraph before them, and the rest begins after it. */
function divide(items: unknown[]) {
  const end = items.findIndex((item) => !isWord(item));
  return end < 0 ? [items, []] : [items.slice(0, end), items.slice(end)];
}

/** What both have put in the same place. An answer that got lost may have brought them the same already. */
function bothOf(theirs: unknown[], own: unknown[]) {
  if (startsWith(own, theirs)) return own;
  if (startsWith(theirs, own)) return theirs;
  const [[theirWords, theirRest], [ownWords, ownRest]] = [divide(theirs), divide(own)] as const;
  return [theirWords, ownWords, theirRest, ownRest].flat();
}

/**
 * Goes through the list from before, and takes at each item what either of them has done there:
 *
 *     before   tea         milk   bread
 *     theirs   tea                bread   eggs    milk became nothing, eggs were added at the end
 *     own      tea   jam   milk   bread           jam was added before milk
 *     merged   tea   jam          bread   eggs
 */
function mergeLists(before: unknown[], theirs: unknown[], own: unknown[]) {
  const [theirChanges, ownChanges] = [changesOf(before, theirs), changesOf(before, own)];
  return [...before, undefined].flatMap((item, i) => [
    ...bothOf(theirChanges.added[i] ?? [], ownChanges.added[i] ?? []),
    ...[merge(item, theirChanges.became[i], ownChanges.became[i])].filter((kept) => kept !== undefined),
    ...bothOf(theirChanges.instead[i] ?? [], ownChanges.instead[i] ?? []),
  ]);
}

function mergeFields(before: Fields, theirs: Fields, own: Fields) {
  const names = Object.keys({ ...theirs, ...own });
  const merged = names.map((name) => [name, merge(before[name], theirs[name], own[name])] as const);
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined));
}

/** Such as a row of cells, which is not there at all once the last of them is empty. */
const isGroup = (value: unknown): value is Fields => isFields(value) && Object.values(value).every(isFields);

/**
 * What one of them has left where the other one has removed all: of a group only what is new there, and nothing of a
 * word, which has only become bold or the like.
 */
function remains(before: unknown, left: unknown) {
  if (isWord(before)) return undefined;
  if (!isGroup(before) || !isGroup(left)) return left;
  const news = mergeFields(before, left, {});
  return Object.keys(news).length > 0 ? news : undefined;
}

/**
 * What two people have made of the same thing, with the changes of both. In the same cell the own change holds, and
 * what one has changed outlives that the other one has removed it.
 */
export function merge<Value>(before: Value, theirs: Value, own: Value): Value;
export function merge(before: unknown, theirs: unknown, own: unknown): unknown {
  if (isSame(own, before) || isSame(own, theirs)) return theirs;
  if (isSame(theirs, before)) return own;
  if (own === undefined || theirs === undefined) return remains(before, own ?? theirs);
  if (Array.isArray(own) && Array.isArray(theirs)) return mergeLists(Array.isArray(before) ? before : [], theirs, own);
  if (isFields(own) && isFields(theirs) && !isWhole(own))
    return mergeFields(isFields(before) ? before : {}, theirs, own);
  // A sheet is as large as the cells of both need it.
  if (typeof own === 'number' && typeof theirs === 'number') return Math.max(own, theirs);
  if (typeof own === 'string' && typeof theirs === 'string' && /\s/.test(own + theirs))
    return mergeLists(wordsOf(String(before ?? '')), wordsOf(theirs), wordsOf(own)).reduce<string>(
      (text, word) => joinWords(text, String(word)),
      '',
    );
  return own;
}
