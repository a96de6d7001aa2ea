import { differencesOf } from '@/shared/differences';

/** What there was, and what two people have made of it. */
export type States<Value> = [before: Value, theirs: Value, own: Value];

export const inEach = <Value, Result>(states: States<Value>, change: (value: Value) => Result) =>
  states.map(change) as States<Result>;

/** Something in a list, under a name that it keeps wherever it goes and however it changes. */
export type Named<Item> = { name: string; item: Item };

/** What stands elsewhere than before. */
function movedIn(...states: [before: Named<unknown>[], after: Named<unknown>[]]) {
  const [before, after] = states.map((list) => list.map(({ name }) => name)) as [string[], string[]];
  const differences = differencesOf(before, after);
  const gone = new Set(differences.flatMap(({ from, gone }) => before.slice(from, from + gone)));
  return differences.flatMap(({ at, come }) => after.slice(at, at + come)).filter((name) => gone.has(name));
}

/** Such as empty lines: nobody can tell which of them has gone where. */
function standingTwice(list: Named<unknown>[]) {
  const seen = new Set<string>();
  return list.flatMap(({ name }) => (seen.size === seen.add(name).size ? [name] : []));
}

/**
 * Brings together what one of them has put elsewhere, and takes it from its former place for everybody. Otherwise it would
 * stand in both, where the other one has changed it or put it elsewhere, too.
 */
export function followMoves<Item>(
  lists: States<Named<Item>[]>,
  merge: (...versions: States<Item | undefined>) => Item | undefined,
) {
  const unclear = new Set(lists.flatMap(standingTwice));
  let settled = lists;
  for (const mover of [2, 1] as const) {
    const versions = inEach(settled, (list) => new Map(list.map(({ name, item }) => [name, item])));
    const moved = new Map<string, Named<Item>[]>();
    for (const name of movedIn(settled[0], settled[mover])) {
      if (unclear.has(name)) continue;
      const item = merge(...inEach(versions, (items) => items.get(name)));
      moved.set(name, item === undefined ? [] : [{ name, item }]);
    }
    settled = settled.map((list, at) =>
      list.flatMap((one) => (at === mover ? moved.get(one.name) : moved.has(one.name) && []) || [one]),
    ) as typeof lists;
  }
  return inEach(settled, (list) => list.map(({ item }) => item));
}
