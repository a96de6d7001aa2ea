import type { Workbook } from '@/shared/sheets';

const namesIn = ({ sheets }: Workbook) => Object.values(sheets).map(({ name }) => name?.toLowerCase());

/** A free name for a new sheet, such as "Sheet3": formulas know sheets by their names. */
export function newSheetName(...workbooks: Workbook[]) {
  const taken = new Set(workbooks.flatMap(namesIn));
  let number = Math.max(...workbooks.map(({ sheets }) => Object.keys(sheets).length)) + 1;
  while (taken.has(`sheet${number}`)) number++;
  return `Sheet${number}`;
}

/** A text in a formula, or the name of a sheet, with or without quotes. */
const NAMES = /"[^"]*"|'([^']+)'!|([^\s"'!()+\-*/^&=<>,;:{}[\]@#]+)!/g;

/**
 * The own workbook with other names for new sheets where a colleague's has the same: both may have added a "Sheet2".
 * The own formulas go on reading the own sheets.
 */
export function besideTheirs(theirs: Workbook, own: Workbook): Workbook {
  const taken = new Set(namesIn(theirs));
  const names = new Map<string, string>();
  const sheets = { ...own.sheets }; // The workbook may hold only the changes, and so no sheets, or some without a name.
  for (const [id, sheet] of Object.entries(sheets)) {
    const isFree = !sheet.name || !taken.has(sheet.name.toLowerCase());
    const name = theirs.sheets[id]?.name ?? (isFree ? sheet.name : newSheetName(theirs, { ...own, sheets }));
    if (!sheet.name || name === sheet.name) continue;
    sheets[id] = { ...sheet, name };
    names.set(sheet.name.toLowerCase(), `'${name.replaceAll("'", "''")}'!`.replace(/^'([a-z]+\d*)'!$/i, '$1!'));
  }
  if (names.size === 0) return own;
  const follow = (formula: string) =>
    formula.replace(NAMES, (found, quoted?: string, plain = quoted) => names.get(plain?.toLowerCase() ?? '') ?? found);
  return JSON.parse(JSON.stringify({ ...own, sheets }), (key, value) =>
    key === 'f' && typeof value === 'string' ? follow(value) : value,
  );
}
