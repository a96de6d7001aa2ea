import type { Database } from 'libsql';

import { diskTrouble } from './diskTrouble';
import {
  column,
  type FieldPath,
  type Found,
  indexFor,
  type Light,
  type Listing,
  lightened,
  type Question,
  worded,
} from './questions';
import { refuse } from './refusals';
import type { transactionsIn } from './transactions';
import { asSearch, findable } from './words';
import { BETWEEN, parse, rewrite } from './written';

/** One kind of records of one organisation. */
export type Records<Item extends { id: string }> = {
  all: () => Item[];
  /** The records whose fields have these values, found by an index that the first such question makes. */
  where: <Left extends FieldPath<Item> = never>(
    fields: Partial<Item>,
    listing?: Listing<Item, Left>,
  ) => Light<Item, Left>[];
  /**
   * The records as JSON with commas between them, for lists of thousands: they go out as they are kept or, with `show`,
   * pass through it some at a time, so that they never stand in memory together.
   */
  written: <Left extends FieldPath<Item> = never>(
    fields: Partial<Item>,
    listing: Listing<Item, Left>,
    show?: (some: Light<Item, Left>[]) => object[],
  ) => { items: Buffer; total: number };
  count: (fields: Partial<Item>, listing?: Listing<Item>) => number;
  /** The sum of a number over all these records. */
  sum: (field: keyof Item & string, fields?: Partial<Item>) => number;
  /** How many different values a field has among these records. */
  variety: (field: keyof Item & string, listing?: Pick<Listing<Item>, 'among'>) => number;
  find: (id: string) => Item | undefined;
  /** The record that somebody asks for (or a 404 in these words), and only if it is theirs to ask for. */
  need: (id: string, refusal: string, isTheirs?: (item: Item) => boolean) => Item;
  /** Keeps a record, with the texts by whose words it is found. Without texts it keeps those that it has, unless `registerTexts` names them. */
  put: (item: Item, texts?: string) => Item;
  remove: (id: string) => void;
  /** Removes the records that `where` would give. */
  removeWhere: (fields: Partial<Item>, listing?: Listing<Item>) => void;
};

/** All records of one organisation. */
export type Drawers = {
  records: <Item extends { id: string }>(kind: string) => Records<Item>;
  /** Looks for words in several kinds of records at once. Their listings take what it finds in place of the words. */
  search: (kinds: string[], words: string) => Found;
};

const textsOf = new Map<string, (item: never, org: Drawers) => string>();

/** Says by the words of which texts the records of a kind are found, where they are put without any. */
export const registerTexts = <Item>(kind: string, texts: (item: Item, org: Drawers) => string) =>
  void textsOf.set(kind, texts);

/** Gives the records of any organisation and kind. Kinds and names of fields are written in code; only values come from outside. */
export function recordsIn(
  database: Database,
  { transaction, writing, byItself, orElse }: ReturnType<typeof transactionsIn>,
) {
  // Given a plain "kind = ?", the database may read an index of the kind asked for last, and find nothing of any other.
  const all = database.prepare("select data from records where org = ? and kind = '' || ? order by rowid");
  const find = database.prepare('select data from records where org = ? and kind = ? and id = ?');
  const search = database.prepare(`select json_group_array(rowid) as rowids from records
    where org = ? and kind in (select value from json_each(?)) and rowid in (select rowid from words where words match ?)`);
  const put = writing(
    // A value that the database cannot read again as JSON would break every question about its kind, so it becomes
    // null.
    'insert into records values (?1, ?2, ?3, iif(json_valid(?4), ?4, null)) on conflict do update set data = excluded.data returning rowid',
  );
  const remove = writing('delete from records where org = ? and kind = ? and id = ? returning rowid');
  const putWords = writing('insert or replace into words (rowid, text) values (?, ?)');
  const removeWords = writing('delete from words where rowid = ?');

  /** A cache of one: a letter to hundreds is put as often with the same texts. */
  let last = { texts: '', words: '' };
  function keepWords(rowid: number, texts: string) {
    if (texts !== last.texts) last = { texts, words: findable(texts) };
    putWords(rowid, last.words);
  }

  /** Gives older records their words: some were put before anybody looked for them. */
  const findOlder = () => {
    const wordless = database.prepare(`select rowid, org, data from records where rowid in (
      select rowid from records where kind = '' || ? and rowid not in (select id from words_docsize))`);
    for (const [kind, texts] of textsOf)
      for (const { rowid, org, data } of wordless.all(kind) as { rowid: number; org: string; data: string }[])
        keepWords(rowid, texts(JSON.parse(data) as never, drawersOf(org)));
  };

  const prepared = new Map<string, ReturnType<typeof database.prepare>>();
  const indexes = new Set<string>();

  /** Makes the index that a question needs, once, and names it. While nothing can be written, the question does without. */
  function needIndex(question: Question) {
    const { name, sql } = indexFor(question);
    if (!indexes.has(name)) {
      try {
        byItself(() => database.exec(sql));
      } catch (failure) {
        if (diskTrouble(failure)) return '';
        throw failure;
      }
      indexes.add(name);
      orElse(() => indexes.delete(name)); // A request that fails takes its new index along.
    }
    return `indexed by ${name}`;
  }

  function ask<Row>(what: string, org: string, question: Question, around = (sql: string) => sql): Row {
    const { sql, values } = worded(what, org, question, needIndex(question));
    const whole = around(sql);
    const statement = prepared.get(whole) ?? database.prepare(whole);
    prepared.set(whole, statement);
    return statement.get(values) as Row;
  }

  /** All records come in one piece of text: to take over each by itself would cost more than to find it. */
  const joined = (sql: string) =>
    `select count(*) as total, cast(group_concat(item, '${BETWEEN}') as blob) as items from (${sql})`;

  const parseRow = <Item>(row: unknown): Item => JSON.parse((row as { data: string }).data);

  const drawersOf = (org: string): Drawers => ({
    records: (kind) => recordsOf(org, kind),
    search: (kinds, words) => search.get(org, JSON.stringify(kinds), asSearch(words)) as Found,
  });

  function recordsOf<Item extends { id: string }>(org: string, kind: string): Records<Item> {
    const found = (fields: object, listing: object = {}) => {
      const question = { kind, fields, listing } as Question;
      const item = `${lightened(question.listing.without ?? [])} as item`;
      const { items, total } = ask<{ items: ArrayBuffer | null; total: number }>(item, org, question, joined);
      return { items: Buffer.from(items ?? new ArrayBuffer()), total };
    };
    const records: Records<Item> = {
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
      variety: (field, listing = {}) =>
        ask<{ total: number }>(`count(distinct ${column(field)}) as total`, org, {
          kind,
          fields: {},
          listing: { ...listing, by: field },
        } as Question).total,
      find: (id) => find.all(org, kind, id).map(parseRow<Item>)[0],
      put: (item, texts = textsOf.get(kind)?.(item as never, drawersOf(org))) => {
        const [{ rowid }] = put(org, kind, item.id, JSON.stringify(item)) as [{ rowid: number }];
        if (texts !== undefined) keepWords(rowid, texts);
        return item;
      },
      remove: (id) => {
        for (const { rowid } of remove(org, kind, id) as { rowid: number }[]) removeWords(rowid);
      },
      removeWhere: (fields, listing) => {
        for (const { id } of records.where(fields, listing)) records.remove(id);
      },
    };
    return records;
  }

  try {
    transaction(findOlder);
  } catch (failure) {
    console.error(failure); // The disk has no room for the index. The next start tries again.
  }
  return drawersOf;
}
