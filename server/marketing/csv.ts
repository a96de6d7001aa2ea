/** One field and what ends it. Between quotes, a field may hold commas, line breaks and doubled quotes. */
const FIELD = /(?:"([^"]*(?:""[^"]*)*)"[^,\r\n]*|([^,\r\n]*))(,|\r\n|\n|\r|$)/y;

/** The rows of a CSV text, without empty lines. */
export function readCsv(text: string): string[][] {
  const source = text.replace(/^\uFEFF/, '');
  const rows: string[][] = [];
  let row: string[] = [];
  FIELD.lastIndex = 0;
  while (FIELD.lastIndex < source.length) {
    const [, quoted, plain = '', end] = FIELD.exec(source) ?? [];
    row.push((quoted?.replaceAll('""', '"') ?? plain).trim());
    if (end === ',' && FIELD.lastIndex < source.length) continue;
    if (row.some(Boolean)) rows.push(row);
    row = [];
  }
  return rows;
}
