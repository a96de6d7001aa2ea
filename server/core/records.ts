import type { Database } from 'libsql';

import { refuse } from './refusals';
import type { transactionsIn } from './transactions';

/** An answer that is JSON already. */
export class Written {
  readonly json: Buffer;
  constructor(...parts: (string | Buffer)[]) {
    this.json = Buffer.concat(parts.map((part) => (typeof part === 'string' ? Buffer.from(part) : part)));
  }
}

type Value = string | number | boolean | null | undefined;

/** A field, or a field of a field: "body", "live.body". */
type Place<Item> = keyof Item | `${keyof Item & string}.${string}`;

/** Which records to give, and in which order. Without `by`, they come as they were first put. */
export type Listing<Item, Left extends Place<Item> = never> = {
  by?: keyof Item & string;
  /** The highest value of `by` first. */
  descending?: boolean;
  /** Bounds of `by`. */
  from?: string | number;
  below?: string | number;
  limit?: number;
  /** Fields that hold one of several values. */
  among?: { [Field in keyof Item]?: readonly Item[Field][] };
  /** Words, or beginnings of words, that the texts of the records hold. */
  words?: string;
  /**
   * Fields that only a single record's screen reads. A list that does without the long ones reads neither them nor the
   * records: an index holds what is left of each.
   */
  without?: readonly Left[];
};

type Light<Item, Left extends Place<Item>> = [Left] extends [never] ? Item : Omit<Item, Left & keyof Item>;

/** One kind of records of one organisation. */
export type Records<Item extends { id: string }> = {
  all: () => Item[];
  /** Those whose fields have these values, found by an index that the first such question makes. */
  where: <Left extends Place<Item> = never>(
    fields: Partial<Item>,
    listing?: Listing<Item, Left>,
  ) => Light<Item, Left>[];
  /**
   * The same as JSON with commas between them, for lists of thousands: they go out as they are kept or, with `show`, pass
   * through it some at a time, so that they never stand in memory together.
   */
  written: <Left extends Place<Item> = never>(
    fields: Partial<Item>,
    listing: Listing<Item, Left>,
    show?: (some: Light<Item, Left>[]) => object[],
  ) => { items: Buffer; total: number };
  count: (fields: Partial<Item>, listing?: Listing<Item>) => number;
  /** What a number of all these records comes to. */
  sum: (field: keyof Item & string, fields?: Partial<Item>) => number;
  find: (id: string) => Item | undefined;
  /** The record that somebody asks for (or a 404 in these words), and only if it is theirs to ask for. */
  need: (id: string, refusal: string, isTheirs?: (item: Item) => boolean) => Item;
  /** Keeps a record, with the texts by whose words it is found. Without texts it keeps those that it has, unless `findBy` names them. */
  put: (item: Item, texts?: string) => Item;
  remove: (id: string) => void;
};

/** Scripts that put no spaces between their words. */
const UNSPACED =
  /(?!\p{M})[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Thai}\p{sc=Lao}\p{sc=Khmer}\p{sc=Myanmar}]\p{M}*/gu;

/** The words of a text as people would search for them: "invoice2027" is two, and 倉庫 is 倉 and 庫. */
const spelled = (text: string) =>
  text.replace(UNSPACED, ' $& ').replace(/(?<=\p{L})(?=\p{N})|(?<=\p{N})(?=\p{L})/gu, ' ');

/** Some five hundred pages. Whoever writes more, or nothing but signs, would hold everybody up at each save. */
const MOST_TEXT = 1_000_000;

const isWord = (text: string) => /[\p{L}\p{N}]/u.test(text);
const asSearch = (words: string) =>
  words
    .split(/\s+/)
    .filter(isWord)
    .map((word) => `"${spelled(word.replace(/["\0]/g, '')).trim()}"*`)
    .join(' ');

const asValue = (value: Value) => (typeof value === 'boolean' ? Number(value) : (value ?? null));

const column = (field: string) => `data ->> '${field}'`;

/** A record without some of its fields. It is made a plain text, since what an index holds of JSON is not read from it. */
const lightened = (without: readonly string[]) =>
  without.length > 0 ? `json_remove(data, ${without.map((field) => `'$.${field}'`).join(', ')}) || ''` : 'data';

type Question = { kind: string; fields: object; listing: Listing<Record<string, Value>, string> };

/** The index that answers a question, all by itself where the records are not read whole. */
function indexFor({ kind, fields, listing: { by, among = {}, without = [] } }: Question) {
  const names = [...Object.keys(fields), ...(by ? [by] : []), ...Object.keys(among)];
  const columns = ['org', ...names.map(column), ...(without.length > 0 ? [lightened(without)] : [])];
  const name = `"${[kind, ...names, ...(without.length > 0 ? ['without', ...without] : [])].join(' ')}"`;
  return { name, sql: `create index if not exists ${name} on records (${columns.join(', ')}) where kind = '${kind}'` };
}

/** A question in SQL, with its values in the order of their places. Left to itself, the database may take an index that lacks half. */
function worded(what: string, org: string, { kind, fields, listing }: Question, index: string) {
  const { by, descending, from, below, limit = -1, among = {}, words = '' } = listing;
  const search = asSearch(words);
  const conditions: [string, ...Value[]][] = [['org = ?', org], [`kind = '${kind}'`]];
  for (const [field, value] of Object.entries(fields)) conditions.push([`${column(field)} is ?`, asValue(value)]);
  if (by && from !== undefined) conditions.push([`${column(by)} >= ?`, from]);
  if (by && below !== undefined) conditions.push([`${column(by)} < ?`, below]);
  // The "+" keeps the database from taking the records value by value, since they would have to be put in order then.
  for (const [field, values = []] of Object.entries(among))
    conditions.push([`+(${column(field)}) in (select value from json_each(?))`, JSON.stringify(values.map(asValue))]);
  if (search) conditions.push(['rowid in (select rowid from words where words match ?)', search]);
  else if (words.trim()) conditions.push(['false']); // Signs alone are in no word.

  const direction = descending ? 'desc' : 'asc';
  const order = [...(by ? [column(by)] : []), 'rowid'].map((key) => `${key} ${direction}`);
  return {
    sql: `select ${what} from records indexed by ${index}
      where ${conditions.map(([condition]) => condition).join(' and ')} order by ${order.join(', ')} limit ?`,
    values: [...conditions.flatMap(([, ...values]) => values), limit],
  };
}

/** What stands between two records that come together. Within a record, the end of a line is written as "\\n". */
const BETWEEN = ',\n';
/** So much is read at once. Longer texts cost the system more than they save. */
const PIECE = 32_768;

function* parse<Item>(items: Buffer): Generator<Item[]> {
  for (let start = 0; start < items.length; ) {
    const next = items.indexOf(BETWEEN, start + PIECE);
    const end = next < 0 ? items.length : next;
    yield JSON.parse(`[${items.toString('utf8', start, end)}]`);
    start = end + BETWEEN.length;
  }
}

function rewrite<Item>(items: Buffer, show: (some: Item[]) => object[]) {
  const parts: Buffer[] = [];
  let total = 0;
  for (const some of parse<Item>(items)) {
    const shown = show(some);
    if (shown.length > 0) parts.push(Buffer.from(`${total > 0 ? ',' : ''}${JSON.stringify(shown).slice(1, -1)}`));
    total += shown.length;
  }
  return { items: Buffer.concat(parts), total };
}

const textsOf = new Map<string, (item: never) => string>();

/** Says by the words of which texts the records of a kind are found, where they are put without any. */
export const findBy = <Item>(kind: string, texts: (item: Item) => string) => void textsOf.set(kind, texts);

/** Gives the records of any organisation and kind. Kinds and names of fields are written in code; only values come from outside. */
export function recordsIn(database: Database, { transaction, writing, orElse }: ReturnType<typeof transactionsIn>) {
  // Given a plain "kind = ?", the database may read an index of the kind asked for last, and find nothing of any other.
  const all = database.prepare("select data from records where org = ? and kind = '' || ? order by rowid");
  const find = database.prepare('select data from records where org = ? and kind = ? and id = ?');
  const put = writing(
    'insert into records values (?, ?, ?, ?) on conflict do update set data = excluded.data returning rowid',
  );
  const remove = writing('delete from records where org = ? and kind = ? and id = ? returning rowid');
  const putWords = writing('insert or replace into words (rowid, text) values (?, ?)');
  const removeWords = writing('delete from words where rowid = ?');

  const keepWords = (rowid: number, texts: string) => putWords(rowid, spelled(texts.slice(0, MOST_TEXT)));

  /** Some records were put before anybody looked for their words. */
  const findOlder = () => {
    const wordless = database.prepare(`select rowid, data from records where rowid in (
      select rowid from records where kind = '' || ? and rowid not in (select id from words_docsize))`);
    for (const [kind, texts] of textsOf)
      for (const { rowid, data } of wordless.all(kind) as { rowid: number; data: string }[])
        keepWords(rowid, texts(JSON.parse(data) as never));
  };
  try {
    transaction(findOlder);
  } catch (failure) {
    console.error(failure); // There is no room for it yet. The next start tries again.
  }

  const prepared = new Map<string, ReturnType<typeof database.prepare>>();
  const indexes = new Set<string>();

  /** Has the index made that a question needs, once. A request that fails takes it along. */
  function needIndex(question: Question) {
    const { name, sql } = indexFor(question);
    if (!indexes.has(name)) {
      database.exec(sql);
      indexes.add(name);
      orElse(() => indexes.delete(name));
    }
    return name;
  }

  function ask<Row>(what: string, org: string, question: Question, around = (sql: string) => sql): Row {
    const { sql, values } = worded(what, org, question, needIndex(question));
    const whole = around(sql);
    const statement = prepared.get(whole) ?? database.prepare(whole);
    prepared.set(whole, statement);
    return statement.get(values) as Row;
  }

  /** All that is found comes in one piece: to take over each record by itself would cost more than to find it. */
  const joined = (sql: string) =>
    `select count(*) as total, cast(group_concat(item, '${BETWEEN}') as blob) as items from (${sql})`;

  const parseRow = <Item>(row: unknown): Item => JSON.parse((row as { data: string }).data);

  return <Item extends { id: string }>(org: string, kind: string): Records<Item> => {
    const found = (fields: object, listing: object = {}) => {
      const question = { kind, fields, listing } as Question;
      const item = `${lightened(question.listing.without ?? [])} as item`;
      const { items, total } = ask<{ items: ArrayBuffer | null; total: number }>(item, org, question, joined);
      return { items: Buffer.from(items ?? new ArrayBuffer()), total };
    };
    return {
      need: (id, refusal, isTheirs = () => true) => {
        const [item] = find.all(org, kind, id).map(parseRow<Item>);
        return item && isTheirs(item) ? item : refuse(404, refusal);
      },
      all: () => all.all(org, kind).map(parseRow<Item>),
      where: (fields, listing) => [...parse<never>(found(fields, listing).items)].flat(),
      written: (fields, listing, show) => {
        const kept = found(fields, listing);
        return show ? rewrite(kept.items, show) : kept;
      },
      count: (fields, listing = {}) =>
        ask<{ total: number }>('count(*) as total', org, { kind, fields, listing } as Question).total,
      sum: (field, fields = {}) =>
        ask<{ total: number }>(`total(${column(field)}) as total`, org, { kind, fields, listing: { by: field } }).total,
      find: (id) => find.all(org, kind, id).map(parseRow<Item>)[0],
      put: (item, texts = textsOf.get(kind)?.(item as never)) => {
        const [{ rowid }] = put(org, kind, item.id, JSON.stringify(item)) as [{ rowid: number }];
        if (texts !== undefined) keepWords(rowid, texts);
        return item;
      },
      remove: (id) => {
        for (const { rowid } of remove(org, kind, id) as { rowid: number }[]) removeWords(rowid);
      },
    };
  };
}
