import { asValue, COMPARISONS, compare, firstOf, folded, type Result, rowsOf, toText, type Value } from './values';

type Test = (value: Value) => boolean;

/** "*" stands for any text, "?" for any character, and "~" before them takes them as they are. */
const PART = /~[*?~]|[\s\S]/g;

/** Whether a text is like a pattern, in time that grows with its length and no faster. */
export function isLike(text: string, pattern: string): boolean {
  const parts = pattern.match(PART) ?? [];
  let at = 0;
  let part = 0;
  let star = -1;
  let taken = 0;
  while (at < text.length) {
    if (parts[part] === '*') {
      star = part++;
      taken = at;
    } else if (parts[part] === '?' || parts[part]?.at(-1) === text[at]) {
      part++;
      at++;
    } else if (star >= 0) {
      part = star + 1; // The last "*" takes one character more.
      at = ++taken;
    } else return false;
  }
  return parts.slice(part).every((rest) => rest === '*');
}

/** What a criterion asks of a cell: ">5", "<>Pen", "P*", 7. */
function criterion(wanted: Value): Test {
  const [, sign = '=', rest = ''] = /^(<=|>=|<>|<|>|=)?([\s\S]*)$/.exec(toText(wanted ?? 0)) ?? [];
  const key = folded(asValue(rest));
  const fits = COMPARISONS[sign] ?? Boolean;
  const isEqual = sign === '=' || sign === '<>';
  if (typeof key !== 'string' || !isEqual)
    return (value) => (typeof folded(value) === typeof key ? fits(compare(value, key)) : sign === '<>');
  const isWanted = (value: Value) =>
    key === '' ? (value ?? '') === '' : typeof value === 'string' && isLike(value.toLowerCase(), key);
  return (value) => isWanted(value) === (sign === '=');
}

/** Those of the values beside which every criterion is met. Ranges and criteria take turns. */
export function chosen(values: Result | undefined, pairs: Result[]): Value[] {
  const tests = pairs.flatMap((range, at) =>
    at % 2 ? [] : [{ cells: rowsOf(range), fits: criterion(firstOf(pairs[at + 1])) }],
  );
  const isChosen = (row: number, column: number) =>
    tests.every(({ cells, fits }) => fits(cells[row]?.[column] ?? null));
  return rowsOf(values).flatMap((line, row) => line.filter((_, column) => isChosen(row, column)));
}
