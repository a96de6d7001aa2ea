import { withPlainDay } from './typedDay';
import { DECIMAL_MARK } from './typedNumber';

const PLAIN: Record<string, string> = { '—': '--', '–': '-', '−': '-', '×': '*', '÷': '/' };

/**
 * Texts and names of sheets in plain quotation marks, which stay as they are, and what phones make of plain signs while
 * somebody types: “yes” of "yes", ‘Last year’! of 'Last year'!, and a long dash of two short ones. Their keyboards also
 * have signs of their own to multiply and divide.
 */
const SIGNS = /"[^"]*"|'[^']*'|[“”„]([^“”„"]*)[“”]|[‘’]([^‘’']*)[‘’](?=!)|[—–−×÷]/g;

const straightened = (formula: string) =>
  formula.replace(SIGNS, (found: string, words?: string, sheet?: string) => {
    if (words !== undefined) return `"${words}"`;
    if (sheet !== undefined) return `'${sheet}'`;
    return PLAIN[found] ?? found;
  });

const TEXTS = /"[^"]*"|'[^']*'/g;
/** What may part values or stand before decimals. There are none behind a cell, as in "ROUND(B2,1)". */
const SEPARATORS = /"[^"]*"|'[^']*'|[\w.]?\(|\)|;|(?<=(?<![\w$.])\d+),(?=\d)/g;

/**
 * A formula with a point before decimals, and commas between the values of a function. Where a comma stands before the
 * decimals, people type "=IF(A1>1,5;2;3)". Some use commas for both, so without a semicolon only a comma that can part
 * no values is a decimal's, as in "=A1*1,19".
 */
function withPlainSeparators(formula: string, mark: string) {
  const hasSemicolons = formula.replace(TEXTS, '').includes(';');
  /** For each open bracket, whether it holds the values of a function. */
  const open: boolean[] = [];
  return formula.replace(SEPARATORS, (found) => {
    if (found.endsWith('(')) open.push(found.length > 1);
    if (found === ')') open.pop();
    if (found === ',') return hasSemicolons || (mark === ',' && !open.at(-1)) ? '.' : ',';
    return found === ';' ? ',' : found;
  });
}

/** A text in a formula, apart from the sign with which a criterion begins: ">=1/2/2027". */
const CRITERION = /"([<>=]*)((?:[^"]|"")*)"/g;
const withPlainDays = (formula: string, isDayFirst?: boolean) =>
  formula.replace(CRITERION, (_, sign: string, words: string) => `"${sign}${withPlainDay(words, isDayFirst)}"`);

/** A typed formula with the signs that a formula knows, and its days as cells hold them. All other texts stay as they are. */
export function withPlainSigns(text: string, mark = DECIMAL_MARK, isDayFirst?: boolean) {
  if (!text.startsWith('=')) return text;
  const formula = withPlainDays(straightened(text), isDayFirst);
  return formula.includes('{') ? formula : withPlainSeparators(formula, mark); // Signs within {1,2;3,4} make a table.
}
