import type { FormPage } from '@/shared/forms';
import { isSame } from '@/shared/isSame';

/** A list that somebody changes, with what it was when they began: a colleague may change the same one. */
export type Edited<Item> = { from: Item[]; now: Item[] };

export const toEdit = <Item>(items: Item[]): Edited<Item> => ({ from: items, now: items });
export const edit = <Item>({ from, now }: Edited<Item>, change: (items: Item[]) => Item[]) => ({
  from,
  now: change(now),
});

type Kept = { id: string };

const idsOf = <Item extends Kept>(items: Item[]) => new Map(items.map((item) => [item.id, item]));

/** Does to the list as the server holds it now what somebody has done to theirs: added, changed and removed items. */
export function merge<Item extends Kept>(
  { from, now }: Edited<Item>,
  theirs: Item[],
  both = (_before: Item, own: Item, _their: Item) => own,
): Item[] {
  const [before, own, there] = [from, now, theirs].map(idsOf);
  const kept = theirs.flatMap((item) => {
    const [was, mine] = [before?.get(item.id), own?.get(item.id)];
    if (!was) return mine ?? item;
    if (!mine) return [];
    return isSame(mine, was) ? item : both(was, mine, item);
  });
  const added = now.filter((item) => !there?.has(item.id) && !isSame(item, before?.get(item.id)));
  return [...kept, ...added];
}

/** The same for pages, question by question. */
export const mergePages = (pages: Edited<FormPage>, theirs: FormPage[]) =>
  merge(pages, theirs, (before, own, their) => ({
    ...their,
    title: own.title === before.title ? their.title : own.title,
    fields: merge({ from: before.fields, now: own.fields }, their.fields),
  }));
