/**
 * A copy of a record with some more fields, or others. The same as `{ ...record, ...fields }`, which takes six times as
 * long: that counts in lists of thousands.
 */
export const extend = <Item extends object, Fields extends object>(
  record: Item,
  fields: Fields,
): Omit<Item, keyof Fields> & Fields => Object.assign({}, record, fields);
