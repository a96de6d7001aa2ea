import { asSearch } from './words';

type Value = string | number | boolean | null | undefined;

/** A field, or a field of a field: "body", "live.body". */
export type FieldPath<Item> = keyof Item | `${keyof Item & string}.${string}`;

/** What one search has found for several questions. */
export type Found = { rowids: string };

/** Which records to give, and in which order. Without `by`, they come as they were first put. */
export type Listing<Item, Left extends FieldPath<Item> = never> = {
  by?: keyof Item & string;
  /** The highest value of `by` first. */
  descending?: boolean;
  /** Bounds of `by`. */
  from?: string | number;
  below?: string | number;
  limit?: number;
  /** Fields that hold one of several values. */
  among?: { [Field in keyof Item]?: readonly Item[Field][] };
  /** Words, or beginnings of words, that the records' texts hold, or what `search` has found by them. */
  words?: string | Found;
  /** An id that the records name, in whatever field. */
  naming?: string;
  /**
   * Fields that only a single record's screen reads. A list that does without the long ones reads neither them nor the
   * records: an index holds what is left of each.
   */
  without?: readonly Left[];
};

/** A record without the fields of `without`. */
export type Light<Item, Left extends FieldPath<Item>> = [Left] extends [never] ? Item : Omit<Item, Left & keyof Item>;

const asValue = (value: Value) => (typeof value === 'boolean' ? Number(value) : (value ?? null));

export const column = (field: string) => `data ->> '${field}'`;

/** A record without some of its fields. It is made a plain text, since what an index holds of JSON is not read from it. */
export const lightened = (without: readonly string[]) =>
  without.length > 0 ? `json_remove(data, ${without.map((field) => `'$.${field}'`).join(', ')}) || ''` : 'data';

export type Question = { kind: string; fields: object; listing: Listing<Record<string, Value>, string> };

/** The index that answers a question. Where the records are not read whole, it alone does. */
export function indexFor({ kind, fields, listing: { by, among = {}, without = [] } }: Question) {
  const names = [...Object.keys(fields), ...(by ? [by] : []), ...Object.keys(among)];
  const columns = ['org', ...names.map(column), ...(without.length > 0 ? [lightened(without)] : [])];
  const name = `"${[kind, ...names, ...(without.length > 0 ? ['without', ...without] : [])].join(' ')}"`;
  return { name, sql: `create index if not exists ${name} on records (${columns.join(', ')}) where kind = '${kind}'` };
}

/**
 * A question in SQL, with its values in the order of their placeholders. It names the index, since the database might
 * choose one that lacks half.
 */
export function worded(what: string, org: string, { kind, fields, listing }: Question, index: string) {
  const { by, descending, from, below, limit = -1, among = {}, words = '', naming } = listing;
  const conditions: [string, ...Value[]][] = [['org = ?', org], [`kind = '${kind}'`]];
  for (const [field, value] of Object.entries(fields)) conditions.push([`${column(field)} is ?`, asValue(value)]);
  if (by && from !== undefined) conditions.push([`${column(by)} >= ?`, from]);
  if (by && below !== undefined) conditions.push([`${column(by)} < ?`, below]);
  // Where there is an order, the "+" keeps the database from going value by value, after which it would have to sort.
  for (const [field, values = []] of Object.entries(among)) {
    const value = by ? `+(${column(field)})` : column(field);
    conditions.push([`${value} in (select value from json_each(?))`, JSON.stringify(values.map(asValue))]);
  }
  if (typeof words === 'object') conditions.push(['rowid in (select value from json_each(?))', words.rowids]);
  else if (words.trim()) conditions.push(['rowid in (select rowid from words where words match ?)', asSearch(words)]);
  if (naming) conditions.push(['instr(data, ?)', naming]);

  const direction = descending ? 'desc' : 'asc';
  const order = [...(by ? [column(by)] : []), 'rowid'].map((key) => `${key} ${direction}`);
  return {
    sql: `select ${what} from records ${index}
      where ${conditions.map(([condition]) => condition).join(' and ')} order by ${order.join(', ')} limit ?`,
    values: [...conditions.flatMap(([, ...values]) => values), limit],
  };
}
