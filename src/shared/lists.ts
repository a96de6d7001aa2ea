/** A list without an entry that it has, or with one that it lacks. */
export const toggled = <Entry>(list: Entry[], entry: Entry) =>
  list.includes(entry) ? list.filter((one) => one !== entry) : [...list, entry];

/** A list in which this item stands in the place of the one with its id. */
export const replaced = <Item extends { id: string }>(items: Item[], item: Item) =>
  items.map((one) => (one.id === item.id ? item : one));
