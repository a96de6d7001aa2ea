/** An answer that is JSON already. */
export class Written {
  readonly json: Buffer;
  constructor(...parts: (string | Buffer)[]) {
    this.json = Buffer.concat(parts.map((part) => (typeof part === 'string' ? Buffer.from(part) : part)));
  }
}

/** How many items of a list are written at once. */
const AT_ONCE = 20;

function* inPieces(value: unknown): Generator<string> {
  if (!Array.isArray(value) || value.length <= AT_ONCE) return yield JSON.stringify(value);
  for (let at = 0; at < value.length; at += AT_ONCE)
    yield `${at > 0 ? ',' : '['}${JSON.stringify(value.slice(at, at + AT_ONCE)).slice(1, -1)}`;
  yield ']';
}

/** Writes an answer as JSON. Long lists are written in pieces, since one long text takes three times as long. */
export function writeAnswer(answer: object) {
  if (Array.isArray(answer)) return new Written(...inPieces(answer));
  const fields = Object.entries(answer).filter(([, value]) => value !== undefined);
  const named = ([name, value]: [string, unknown], at: number) => [
    `${at > 0 ? ',' : ''}${JSON.stringify(name)}:`,
    ...inPieces(value),
  ];
  return new Written('{', ...fields.flatMap(named), '}');
}

/** The text between two records that come together. Within a record, a line break is written as "\\n". */
export const BETWEEN = ',\n';
/** How many bytes are read at once. Longer texts cost the system more than they save. */
const PIECE = 32_768;

/** Reads records that came together, some at a time. */
export function* parse<Item>(items: Buffer): Generator<Item[]> {
  for (let start = 0; start < items.length; ) {
    const next = items.indexOf(BETWEEN, start + PIECE);
    const end = next < 0 ? items.length : next;
    yield JSON.parse(`[${items.toString('utf8', start, end)}]`);
    start = end + BETWEEN.length;
  }
}

/** Writes records that came together again, as `show` gives them. */
export function rewrite<Item>(items: Buffer, show: (some: Item[]) => object[]) {
  const parts: Buffer[] = [];
  let total = 0;
  for (const some of parse<Item>(items)) {
    const shown = show(some);
    if (shown.length > 0) parts.push(Buffer.from(`${total > 0 ? ',' : ''}${JSON.stringify(shown).slice(1, -1)}`));
    total += shown.length;
  }
  return { items: Buffer.concat(parts), total };
}
