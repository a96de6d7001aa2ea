import { differencesOf } from '@/shared/basics/differences';

/** Three states of something: before, and what two people have made of it. */
export type States<Value> = [before: Value, theirs: Value, own: Value];

export const inEach = <Value, Result>(states: States<Value>, change: (value: Value) => Result) =>
  states.map(change) as States<Result>;

/** An item of a list, under a name that it keeps wherever it goes and however it changes. Its parts keep it, too. */
export type Named<Item> = { name: string; item: Item };

/** The names of items that stand elsewhere than before. */
function movedIn(...states: [before: Named<unknown>[], after: Named<unknown>[]]) {
  const [before, after] = states.map((list) => list.map(({ name }) => name)) as [string[], string[]];
  const differences = differencesOf(before, after);
  const gone = new Set(differences.flatMap(({ from, gone }) => before.slice(from, from + gone)));
  return differences.flatMap(({ at, come }) => after.slice(at, at + come)).filter((name) => gone.has(name));
}

export const byName = <Item>(list: Named<Item>[]) => {
  const items = new Map<string, Item[]>();
  for (const { name, item } of list) items.set(name, [...(items.get(name) ?? []), item]);
  return items;
};

/**
 * Merges items that one person has moved, and takes them from their former place for everybody. Otherwise they would
 * stand in both, where the other person has changed or moved them, too.
 */
export function followMoves<Item>(lists: States<Named<Item>[]>, merge: (...versions: States<Item[]>) => Item[]) {
  let settled = lists;
  for (const mover of [2, 1] as const) {
    const versions = inEach(settled, byName);
    const moved = new Map<string, Named<Item>[]>();
    for (const name of movedIn(settled[0], settled[mover])) {
      if (versions[0].get(name)?.length !== 1) continue; // Of several equal items, such as empty lines, nobody knows which one has gone.
      const merged = merge(...inEach(versions, (items) => items.get(name) ?? []));
      moved.set(
        name,
        merged.map((item) => ({ name, item })),
      );
    }
    settled = settled.map((list, at) =>
      list.flatMap((one) => {
        const place = moved.get(one.name);
        if (!place) return [one];
        if (at === mover) moved.set(one.name, []); // Where an item has been divided, the rest of it goes along.
        return at === mover ? place : [];
      }),
    ) as typeof lists;
  }
  return inEach(settled, (list) => list.map(({ item }) => item));
}
