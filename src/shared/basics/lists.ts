/** A list without an entry that it has, or with one that it lacks. */
export const toggled = <Entry>(list: Entry[], entry: Entry) =>
  list.includes(entry) ? list.filter((one) => one !== entry) : [...list, entry];

/** A list in the order of its texts, as people read them. */
export function alphabetical<Item>(items: readonly Item[], textOf: (item: Item) => string) {
  const { compare } = new Intl.Collator(); // One collator for the whole list: phones make one for each localeCompare, and take seconds for a long list.
  return [...items].sort((a, b) => compare(textOf(a), textOf(b)));
}

/** The items of a list by their ids. */
export function byId<Item extends { id: string }>(items: Item[]) {
  const found = new Map<string, Item>();
  for (const item of items) found.set(item.id, item);
  return found;
}

/** The first four names of a list, and how many more there are. */
export const firstNames = (names: string[]) =>
  names.slice(0, 4).join(', ') + (names.length > 4 ? `, and ${names.length - 4} more` : '');

/** How often each entry is in a list. */
export function countEach<Entry>(list: Entry[]): Map<Entry, number> {
  const counts = new Map<Entry, number>();
  for (const entry of list) counts.set(entry, (counts.get(entry) ?? 0) + 1);
  return counts;
}

/** A list in which this item stands in the place of the one with its id. */
export const replaced = <Item extends { id: string }>(items: Item[], item: Item) =>
  items.map((one) => (one.id === item.id ? item : one));

/** A list in which the item with this id has other fields. */
export const changeIn = <Item extends { id: string }>(
  items: readonly Item[],
  id: string,
  changes: Partial<Item> | ((item: Item) => Partial<Item>),
) =>
  items.map((one) => (one.id === id ? { ...one, ...(typeof changes === 'function' ? changes(one) : changes) } : one));

/** A list but for the item with this id. */
export const without = <Item extends { id: string }>(items: Item[], id: string) => items.filter((one) => one.id !== id);
