import type { Database } from 'libsql';

import { refuse } from './refusals';

type Value = string | number | boolean | null | undefined;

/** Which records to give, and in which order. Without `by`, they come as they were first put. */
export type Listing<Item> = {
  by?: keyof Item & string;
  /** The highest value of `by` first. */
  descending?: boolean;
  /** Bounds of `by`. */
  from?: string | number;
  below?: string | number;
  limit?: number;
  /** Words, or beginnings of words, that the texts of the records hold. */
  words?: string;
};

/** One kind of records of one organisation. */
export type Records<Item extends { id: string }> = {
  all: () => Item[];
  /** Those whose fields have these values, found by an index that the first such question makes. */
  where: (fields: Partial<Item>, listing?: Listing<Item>) => Item[];
  count: (fields: Partial<Item>, listing?: Listing<Item>) => number;
  /** What a number of all these records comes to. */
  sum: (field: keyof Item & string, fields?: Partial<Item>) => number;
  find: (id: string) => Item | undefined;
  /** The record that somebody asks for (or a 404 in these words), and only if it is theirs to ask for. */
  need: (id: string, refusal: string, isTheirs?: (item: Item) => boolean) => Item;
  /** Keeps a record, with the texts by whose words it is found. Without texts it keeps those that it has. */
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

/** Gives the records of any organisation and kind. Kinds and names of fields are written in code; only values come from outside. */
export function recordsIn(database: Database, writing: (sql: string) => (...values: unknown[]) => unknown[]) {
  // Given a plain "kind = ?", the database may read an index of the kind asked for last, and find nothing of any other.
  const all = database.prepare("select data from records where org = ? and kind = '' || ? order by rowid");
  const find = database.prepare('select data from records where org = ? and kind = ? and id = ?');
  const put = writing(
    'insert into records values (?, ?, ?, ?) on conflict do update set data = excluded.data returning rowid',
  );
  const remove = writing('delete from records where org = ? and kind = ? and id = ? returning rowid');
  const putWords = writing('insert or replace into words (rowid, text) values (?, ?)');
  const removeWords = writing('delete from words where rowid = ?');

  const parse = <Item>(row: unknown): Item => JSON.parse((row as { data: string }).data);
  const questions = new Map<string, ReturnType<typeof database.prepare>>();

  function ask(org: string, kind: string, what: string, fields: object, listing: Listing<{ id: string }>) {
    const { by, descending, from, below, limit, words = '' } = listing;
    const search = asSearch(words);
    const column = (name: string) => `data ->> '${name}'`;
    const conditions = [
      ...Object.keys(fields).map((name) => `${column(name)} is ?`),
      ...(by && from !== undefined ? [`${column(by)} >= ?`] : []),
      ...(by && below !== undefined ? [`${column(by)} < ?`] : []),
      ...(search ? ['rowid in (select rowid from words where words match ?)'] : []),
      ...(words.trim() && !search ? ['false'] : []), // Signs alone are in no word.
    ];
    const order = `${by ? `${column(by)} ${descending ? 'desc' : 'asc'}, ` : ''}rowid ${descending ? 'desc' : 'asc'}`;
    const sql = `select ${what} from records where ${[`org = ? and kind = '${kind}'`, ...conditions].join(' and ')}
      order by ${order} limit ?`;
    const indexed = [...Object.keys(fields), ...(by ? [by] : [])];
    let question = questions.get(sql);
    if (!question) {
      const columns = ['org', ...indexed.map(column)].join(', ');
      database.exec(
        `create index if not exists "${[kind, ...indexed].join(' ')}" on records (${columns}) where kind = '${kind}'`,
      );
      question = database.prepare(sql);
      questions.set(sql, question);
    }
    const bounds = [by && from, by && below].filter((bound) => bound !== undefined);
    const values = [...Object.values(fields).map(asValue), ...bounds, ...(search ? [search] : [])];
    return question.all([org, ...values, limit ?? -1]);
  }

  return <Item extends { id: string }>(org: string, kind: string): Records<Item> => ({
    need: (id, refusal, isTheirs = () => true) => {
      const [item] = find.all(org, kind, id).map(parse<Item>);
      return item && isTheirs(item) ? item : refuse(404, refusal);
    },
    all: () => all.all(org, kind).map(parse<Item>),
    where: (fields, listing = {}) =>
      ask(org, kind, 'data', fields, listing as Listing<{ id: string }>).map(parse<Item>),
    count: (fields, listing = {}) => {
      const [row] = ask(org, kind, 'count(*) as total', fields, listing as Listing<{ id: string }>);
      return (row as { total: number }).total;
    },
    sum: (field, fields = {}) => {
      const [row] = ask(org, kind, `total(data ->> '${field}') as total`, fields, {});
      return (row as { total: number }).total;
    },
    find: (id) => find.all(org, kind, id).map(parse<Item>)[0],
    put: (item, texts) => {
      const [{ rowid }] = put(org, kind, item.id, JSON.stringify(item)) as [{ rowid: number }];
      if (texts !== undefined) putWords(rowid, spelled(texts.slice(0, MOST_TEXT)));
      return item;
    },
    remove: (id) => {
      for (const { rowid } of remove(org, kind, id) as { rowid: number }[]) removeWords(rowid);
    },
  });
}
