import { expect, test } from 'vitest';

import { richDocToHtml, richDocToPlainText } from '../docExports';
import { csvText, safeFilename, toCsv, wrapHtmlDocument } from './exports';

test.each([
  ['', '.csv', 'untitled.csv'],
  ['Q1/Q2: plan', 'csv', 'Q1_Q2_ plan.csv'],
  ['report.CSV', '.csv', 'report.CSV'],
  [' Lamp \n list ', '.pdf', 'Lamp list.pdf'],
  ['a'.repeat(100), '.txt', `${'a'.repeat(80)}.txt`],
])('a file called “%s” with %s is %s', (name, extension, file) => expect(safeFilename(name, extension)).toBe(file));

test('a title is a text, and the body is markup', () => {
  const page = wrapHtmlDocument('Lamps & "shades"', '<p>Hello</p>');
  expect(page).toContain('<title>Lamps &amp; &quot;shades&quot;</title>');
  expect(page).toContain('<h1>Lamps &amp; &quot;shades&quot;</h1>\n  <p>Hello</p>');
});

test('CSV quotes what would end a field', () => {
  expect(
    toCsv([
      ['a,b', '"c"', ' d '],
      ['line\nbreak', '', '1'],
    ]),
  ).toBe('"a,b","""c""", d \n"line\nbreak",,1\n');
});

test.each([
  ['=HYPERLINK("http://elsewhere.test")', '\'=HYPERLINK("http://elsewhere.test")'],
  ['@SUM(A1)', "'@SUM(A1)"],
  ['-2+3', "'-2+3"],
  ["-cmd|' /C calc'!A0", "'-cmd|' /C calc'!A0"],
  ['- SUM(A1)', "'- SUM(A1)"],
  ['-3.5', '-3.5'],
  ['-A1', "'-A1"],
  ['-£20', '-£20'],
  ['-£20 deposit', '-£20 deposit'],
  ['- Co-op rent, May 2026/27', '- Co-op rent, May 2026/27'],
  ['-', '-'],
  ['+44 161 496 0733', '+44 161 496 0733'],
  ['Lamp = light', 'Lamp = light'],
  ["x;=cmd|' /C calc'!A0", "x;'=cmd|' /C calc'!A0"],
  ['x\t=A1\n@SUM(A1)', "x\t'=A1\n'@SUM(A1)"],
  ['x;"=A1"\r=A1\r\n=A1', "x;'\"=A1\"\r'=A1\r\n'=A1"],
  ['Two lamps; - one for me\n- one for you', 'Two lamps; - one for me\n- one for you'],
])('the text %s goes into CSV as %s', (text, field) => expect(csvText(text)).toBe(field));

const text = (words: string, ...marks: object[]) => ({ type: 'text', text: words, marks });
const node = (type: string, ...content: unknown[]) => ({ type, content });
const link = (href: string) => text('here', { type: 'link', attrs: { href } });
const picture = (src: string) => ({ type: 'image', attrs: { src, alt: 'A lamp' } });

test.each([
  [node('paragraph'), '<p><br/></p>'],
  [{ type: 'heading', attrs: { level: 5 }, content: [text('Lamps')] }, '<h3>Lamps</h3>'],
  [text('a < b', { type: 'bold' }, { type: 'italic' }, { type: 'glow' }), '<em><strong>a &lt; b</strong></em>'],
  [node('constructor', text('a'), { type: 'hardBreak' }, null, 7), 'a<br/>'],
  [link('https://wickford.test/?a="b"'), '<a href="https://wickford.test/?a=&quot;b&quot;">here</a>'],
  [link('java\nscript:alert(1)'), 'here'],
  [link(''), 'here'],
  [picture('data:image/png;base64,AAAA'), '<img src="data:image/png;base64,AAAA" alt="A lamp"/>'],
  [picture('file:///etc/passwd'), ''],
])('%j is exported as %s', (piece, html) => expect(richDocToHtml(piece)).toBe(html));

test('a document is a plain text in which tabs part the cells of a table', () => {
  const cell = (words: string) => node('tableCell', node('paragraph', text(words)));
  const doc = node(
    'doc',
    node('heading', text('Lamps')),
    node('bulletList', node('listItem', node('paragraph', text('Meadow'), { type: 'hardBreak' }, text('Brass')))),
    node('table', node('tableRow', cell('a'), cell('b'))),
  );
  expect(richDocToPlainText(doc)).toBe('Lamps\nMeadow\nBrass\n\na\tb\t\n');
});

test('as plain text, what stands beside and below merged cells stays in its column', () => {
  const cell = (text: string, attrs = {}) => ({ type: 'tableCell', attrs, content: [{ type: 'text', text }] });
  const rows = [
    [cell('a', { rowspan: 2 }), cell('b', { colspan: 2 })],
    [cell('c'), cell('d', { colspan: 1, rowspan: 1 })],
  ];
  const table = { type: 'table', content: rows.map((content) => ({ type: 'tableRow', content })) };
  expect(richDocToPlainText(table)).toBe('a\tb\t\t\n\tc\td\t\n');
});
