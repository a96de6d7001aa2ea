import { escapeAttribute, escapeHtml } from './basics/html';
import { asFields, type Fields } from './basics/looseFields';
import { LAST_LINES } from './docText';

// A document is read as it is stored: any part of it may be missing or something else.
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const textOf = (value: unknown) => String(value ?? '');

const ENDS_LINE: unknown[] = ['paragraph', 'heading', 'listItem', 'blockquote', 'codeBlock', 'tableRow'];

const spanOf = (value: unknown) => Math.max(1, Math.min(Math.trunc(Number(value)) || 1, 1000));

/** Merged cells take as many columns as in the document, so that what stands beside and below them stays in its own. */
function tableText(rows: unknown[]): string {
  /** How many more rows a cell from above reaches into each column. */
  const taken: number[] = [];
  return rows
    .map((row) => {
      let text = '';
      let column = 0;
      const passTaken = () => {
        for (; taken[column]; column++) {
          taken[column] = Number(taken[column]) - 1;
          text += '\t';
        }
      };
      for (const cell of listOf(asFields(row).content)) {
        passTaken();
        const { colspan, rowspan } = asFields(asFields(cell).attrs);
        text += richDocToPlainText(cell) + '\t'.repeat(spanOf(colspan) - 1);
        for (let left = spanOf(colspan); left > 0; left--) taken[column++] = spanOf(rowspan) - 1;
      }
      passTaken();
      return `${text}\n`;
    })
    .join('');
}

/** A document, or a piece of it, as a text to keep elsewhere. Tabs part the columns of its tables. */
export function richDocToPlainText(node: unknown): string {
  const { type, text, content } = asFields(node);
  if (type === 'text') return textOf(text);
  if (type === 'hardBreak') return '\n';
  if (type === 'table') return tableText(listOf(content));
  const inner = listOf(content).map(richDocToPlainText).join('');
  if (type === 'tableCell' || type === 'tableHeader') return `${inner.replace(LAST_LINES, '')}\t`;
  return ENDS_LINE.includes(type) ? `${inner}\n` : inner;
}

/** Whether an address only leads somewhere. Others, such as "javascript:", run what somebody else has written. */
export const isSafeLink = (address: string) => /^(https?|mailto|tel):/i.test(address);

/** Whether a picture comes from the web or from within the document, never from the device on which it is looked at. */
export const isSafePicture = (address: string) => /^(https:|data:image\/)/i.test(address);

/** The text in the place of any other picture. */
export const pictureName = (description?: string | null) => `[${description?.trim() || 'Image'}]`;

const element = (name: string, inner: string, attributes = '') => `<${name}${attributes}>${inner}</${name}>`;

const MARKS = new Map<unknown, string>([
  ['bold', 'strong'],
  ['italic', 'em'],
  ['underline', 'u'],
  ['strike', 's'],
  ['code', 'code'],
]);

function marked(inner: string, mark: unknown) {
  const { type, attrs } = asFields(mark);
  const address = type === 'link' ? textOf(asFields(attrs).href) : '';
  if (isSafeLink(address)) return element('a', inner, ` href="${escapeAttribute(address)}"`);
  const name = MARKS.get(type);
  return name ? element(name, inner) : inner;
}

function picture({ src, alt }: Fields) {
  const address = textOf(src);
  if (!isSafePicture(address)) return '';
  return `<img src="${escapeAttribute(address)}" alt="${escapeAttribute(textOf(alt))}"/>`;
}

/** The attributes with these names that are numbers, such as where a list begins, or how many rows and columns a cell takes. */
const numbers = (attrs: Fields, ...names: string[]) =>
  names
    .map((name) => [name, Math.trunc(Number(attrs[name]))] as const)
    .map(([name, number]) => (number > 1 && number <= 1e9 ? ` ${name}="${number}"` : ''))
    .join('');

/** What a list counts with, other than 1, 2, 3. */
const lettering = ({ type }: Fields) => (/^[aAiI]$/.test(textOf(type)) ? ` type="${textOf(type)}"` : '');

const alignment = ({ textAlign }: Fields) =>
  textAlign === 'center' || textAlign === 'right' ? ` style="text-align:${textAlign}"` : '';

const level = (wish: unknown) => Math.min(3, Math.max(1, Math.trunc(Number(wish)) || 1));

const TABLE = ' border="1" cellpadding="6" cellspacing="0" style="border-collapse:collapse;width:100%"';

const HEAD = ' style="background:#1e3a5f;color:#fff;text-align:left"';
const spans = (attrs: Fields) => numbers(attrs, 'colspan', 'rowspan');

const NODES = new Map<unknown, (inner: string, attrs: Fields) => string>([
  ['paragraph', (inner, attrs) => element('p', inner || '<br/>', alignment(attrs))],
  ['heading', (inner, attrs) => element(`h${level(attrs.level)}`, inner, alignment(attrs))],
  ['bulletList', (inner) => element('ul', inner)],
  ['orderedList', (inner, attrs) => element('ol', inner, numbers(attrs, 'start') + lettering(attrs))],
  ['listItem', (inner) => element('li', inner)],
  ['blockquote', (inner) => element('blockquote', inner)],
  ['codeBlock', (inner) => element('pre', element('code', inner))],
  ['hardBreak', () => '<br/>'],
  ['horizontalRule', () => '<hr/>'],
  ['image', (_, attrs) => picture(attrs)],
  ['table', (inner) => element('table', inner, TABLE)],
  ['tableRow', (inner) => element('tr', inner)],
  ['tableHeader', (inner, attrs) => element('th', inner, spans(attrs) + HEAD)],
  ['tableCell', (inner, attrs) => element('td', inner, spans(attrs))],
]);

/** A document, or a piece of it, as HTML that runs nothing. */
export function richDocToHtml(node: unknown): string {
  const { type, text, content, marks, attrs } = asFields(node);
  if (type === 'text') return listOf(marks).reduce<string>(marked, escapeHtml(textOf(text)));
  const inner = listOf(content).map(richDocToHtml).join('');
  return NODES.get(type)?.(inner, asFields(attrs)) ?? inner;
}
