import { cut } from './cut';

/** The separators between cells. Office programs in Europe write semicolons, because a comma stands within their numbers. */
const SEPARATORS = [',', ';', '\t'];

function separatorOf(row: string) {
  const plain = row.replace(/"[^"]*"/g, '');
  const count = (separator: string) => plain.split(separator).length;
  return SEPARATORS.reduce((most, other) => (count(other) > count(most) ? other : most));
}

/** A row of a table. A quoted cell may go on in the next line; a lone quote within a cell, as in 12" lamp, opens none. */
const ROWS = /(?:(?:^|[,;\t]) *"[^"]*(?:""[^"]*)*"|[^\r\n])+/gm;

/** The rows of a table, without empty ones. Somebody may have put semicolons below a first row with commas. */
export function readCsv(text: string) {
  const lines = (text.replace(/^\uFEFF/, '').match(ROWS) ?? []).filter((line) => line.trim());
  const usual = separatorOf(lines[0] ?? '');
  const hasColumns = lines[0]?.includes(usual);
  return lines.map((line) => {
    const separator = hasColumns && !line.includes(usual) ? separatorOf(line) : usual;
    return { line, separator, cells: splitCsvLine(line, separator).map((cell) => cell.trim()) };
  });
}

/** The cells of a row. Separators within quotes belong to a cell, and two quotes there are one. */
export function splitCsvLine(line: string, separator = ','): string[] {
  const cells: string[] = [];
  let cell = '';
  let quoted = false;
  let isEmpty = true;
  for (let at = 0; at < line.length; at++) {
    const letter = line.charAt(at);
    if (letter === '"' && (quoted || isEmpty)) {
      if (quoted && line[at + 1] === '"') cell += line[at++];
      else {
        quoted = !quoted;
        isEmpty = false;
      }
    } else if (letter === separator && !quoted) {
      cells.push(cell);
      cell = '';
      isEmpty = true;
    } else {
      cell += letter;
      isEmpty &&= letter.trim() === '';
    }
  }
  return [...cells, cell];
}

/** Names the columns of a table that nobody reads, or says nothing. */
export const unreadColumns = (unread: string[]) =>
  unread.length === 0
    ? ''
    : `Columns that were not read: ${unread
        .slice(0, 8)
        .map((name) => `“${cut(name, 40)}”`)
        .join(', ')}${unread.length > 8 ? ` and ${unread.length - 8} more` : ''}.`;
