/** An answer that is JSON already. */
export class Written {
  readonly json: Buffer;
  constructor(...parts: (string | Buffer)[]) {
    this.json = Buffer.concat(parts.map((part) => (typeof part === 'string' ? Buffer.from(part) : part)));
  }
}

/** What stands between two records that come together. Within a record, the end of a line is written as "\\n". */
export const BETWEEN = ',\n';
/** So much is read at once. Longer texts cost the system more than they save. */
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

/** Writes them again as `show` gives them. */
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
