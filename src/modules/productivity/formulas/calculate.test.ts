import { expect, test } from 'vitest';

import type { SheetCell, WorkbookSheet } from '@/shared/sheets';
import { emptyWorkbook } from '@/shared/sheets';

import { calculate } from './calculate';

type Rows = SheetCell['v'][][];

const cellsOf = (rows: Rows) =>
  Object.fromEntries(
    rows.map((row, index) => [
      index,
      Object.fromEntries(row.map((v, at) => [at, String(v).startsWith('=') ? { f: String(v) } : { v }])),
    ]),
  );

const sheetOf = (name: string, rows: Rows) => ({
  id: name,
  name,
  rowCount: 100,
  columnCount: 26,
  cellData: cellsOf(rows),
});

const book = (...sheets: WorkbookSheet[]) => ({
  ...emptyWorkbook(),
  sheetOrder: sheets.map(({ id }) => id),
  sheets: Object.fromEntries(sheets.map((sheet) => [sheet.id, sheet])),
});

const LAMPS: Rows = [
  ['Lamp', 'Room', 'Sold', 'Price', 'Since', 'Notes'],
  ['Meadow', 'Hall', 12, 89.5, '2024-03-05', '12 lamps'],
  ['Harbour', 'Study', 7, 140, '2024-06-30', '£5'],
  ['Kiln', 'Hall', 0, 210, '2023-11-12', '5%'],
  ['Reed', 'Porch', 31, 45, '2025-01-31', '17:30'],
  ['meadow XL', 'Hall', 3, '1,250.50', '2024-12-01', '9:00'],
];

/** What a formula shows in H21, beside these lamps and a sheet of another year. */
function shown(formula: string) {
  const lamps = sheetOf('Lamps', LAMPS);
  const cellData = { ...lamps.cellData, 20: { 7: { f: formula } } };
  return calculate(book({ ...lamps, cellData }, sheetOf('Last year', [[10], [20]]))).textAt('Lamps', 20, 7);
}

const FORMULAS = {
  // Signs
  '=1+2*3^2': '19',
  '=-2^2': '4',
  '=50%*200': '100',
  '=0.1+0.2': '0.3',
  '=0.1+0.2=0.3': 'true',
  '="b">"A"': 'true',
  '="Sold "&C2&TRUE': 'Sold 12TRUE',
  '=100.1+200.2-300.3': '0',
  '=98.38-1.62-93.5-3.26': '0',
  '=IF(SUM({100.1,200.2,-300.3})=0,"ok","differs")': 'ok',
  '=0.1+0.2&""': '0.3',
  '=1/3': '0.33333333',
  '=10000000/3': '3333333.33',
  '=-1/30000000': '-3.3333e-8',
  '=FACT(200)': '#NUM!',
  // Whole ranges, other sheets
  '=sum($C$2:C6)': '53',
  '=SUM(C:C)': '53',
  "=SUM('Last year'!A1:A2)": '30',
  '=SUM(F2:F4)': '£5.05',
  '=AVERAGE(C2,Z9,C3)': '9.5',
  '=COUNT(A1:D6)': '10',
  '=COUNTBLANK(A1:A9)': '3',
  '=MEDIAN(C2:C6)': '7',
  '=STDEV(C2:C6)': '12.25969',
  '=RANK(7,C2:C6)': '3',
  '=RANK(7,C2:C6,1)': '3',
  '=RANK(8,C2:C6)': '#N/A',
  '=LARGE(C1:C6,2)': '12',
  '=SMALL(C1:C6,6)': '#NUM!',
  '=COUNTIF(C1:C6,">=7")&COUNTIF(C1:C6,"<=7")&COUNTIF(C1:C6,"<7")': '332',
  '=SUM("C2:C6")': '#VALUE!',
  '=SUBTOTAL(109,C2:C6)': '53',
  '=SUMPRODUCT((B2:B6="Hall")*C2:C6)': '15',
  '=ROUND(-2.5,0)': '-3',
  '=MOD(-3,2)': '1',
  // Decisions
  '=IF(C4,"sold","none")': 'none',
  '=IF(C2>10,F99,"few")': '0',
  '=IFS(C2>20,"a",C2>10,"b")': 'b',
  '=IFERROR(1/0,"none")': 'none',
  '=AND(C2>1,NOT(C4>1))': 'true',
  '=LET(sold,C2:C6,most,MAX(sold),most*2&" of "&SUM(sold))': '62 of 53',
  // What is left out counts as 0 or FALSE, unless the function has a meaning of its own for it
  '=IF(C2>1,,7)': '0',
  '=IF(C2>99,7)': 'false',
  '=VLOOKUP("Kilm",A2:D6,4,)': '#N/A',
  '=MATCH("Reed",A2:A6,)': '4',
  '=XLOOKUP("Fern",A2:A6,C2:C6,,0)': '#N/A',
  '=EOMONTH(E2,)': '2024-03-31',
  '=TEXTJOIN(",",,"a","","b")': 'a,b',
  '=SORT(C2:C6,,-1)': '31, 12, 7, 3, 0',
  '=SORT(C5:C7)': '3, 31, ',
  '=SUM(SEQUENCE(4,,2,2))': '20',
  '=IF(1/0,1,2)': '#DIV/0!',
  '=IF("no",1,2)': '#VALUE!',
  // A list where a single value belongs is gone through, as many known formulas need it
  '=SUMPRODUCT((MONTH(E2:E6)=3)*C2:C6)': '12',
  '=SUMPRODUCT(1/COUNTIF(B2:B6,B2:B6))': '3',
  '=SUM(SUMIFS(C2:C6,B2:B6,{"Hall","Porch"}))': '46',
  '=SUM(IFERROR(C2:C6/C2:C6,0))': '4',
  '=AVERAGE(IF(B2:B6="Hall",C2:C6))': '5',
  '=VLOOKUP("Porch",CHOOSE({1,2},B2:B6,A2:A6),2,FALSE)': 'Reed',
  '=SUM(C2:C6*D2:D3)': '#N/A',
  '=SUM(C2:C9*D2:D9)': '7200.5',
  // Looking things up
  '=VLOOKUP("kiln",A2:D6,4,FALSE)': '210',
  '=VLOOKUP(10,{1,"a";5,"b";20,"c"},2)': 'b',
  '=IFNA(VLOOKUP("Fern",A:D,3,FALSE),"none")': 'none',
  '=HLOOKUP("Price",A1:E6,3,FALSE)': '140',
  '=INDEX(D2:D6,MATCH("R*",A2:A6,0))': '45',
  '=XLOOKUP("Reed",A2:A6,B2:B6)': 'Porch',
  '=XLOOKUP("Hall",B2:B6,A2:A6,,0,-1)': 'meadow XL',
  '=XMATCH("*o*",A2:A6,2,-1)': '5',
  '=LOOKUP(9E+99,C:C)': '3',
  '=LOOKUP(2,1/(B2:B6="Hall"),A2:A6)': 'meadow XL',
  '=SUMIF(B2:B6,"Hall",C2)': '15',
  '=MATCH(4,{1;3;9;2;5})': '2',
  '=MATCH(4,{9;5;3;1},-1)': '2',
  '=AVERAGE(Z1:Z9)': '#DIV/0!',
  '=SUMIFS(C2:C6,B2:B6,"Hall",C2:C6,">3")': '12',
  '=SUMIFS(C2:C6,B2:B5,"Hall")': '#VALUE!',
  '=DSUM(A1:D6,"Sold",{"Room","Sold";"Hall",">3";"Por",""})': '43',
  '=DCOUNT(A1:D6,,{"Room";"=Por"})': '0',
  '=DGET(A1:D6,"Lamp",{"Sold";7})': 'Harbour',
  '=COUNTIF(A2:A6,"mead*")': '2',
  '=COUNTIF(E2:E6,">"&DATE(2024,6,1))': '3',
  '=AVERAGEIF(B2:B6,"<>Hall",C2:C6)': '19',
  // A written day counts as one. Where it could be two, that matters only for what lies between them
  '=SUMIFS(C2:C6,E2:E6,">=1/1/2024",E2:E6,"<=12/31/2024")': '22',
  '=COUNTIF(E2:E6,"5 Mar 2024")&COUNTIF(E2:E6,"<>3/5/2025")&COUNTIF(E1:E6,"Since")': '151',
  '=COUNTIFS(E2:E6,">4/5/2024")': '3',
  '=COUNTIFS(E2:E6,">=12/31/2023 10:00")': '4',
  '=COUNTIFS(E2:E6,">=3/5/2024")': '#NAME?',
  '=SUM(OFFSET(C2,1,0,2))': '7',
  '=INDIRECT("C"&2)': '12',
  '=SUM(C2:INDEX(C:C,4))': '19',
  '=SUM(OFFSET(C6,0,0,-2,1),(C2,C3))': '53',
  '=SUM(A2:D2 C1:C6)': '12',
  '=INDIRECT(ADDRESS(1,1,4,TRUE,"Last year"))': '10',
  '=SUMPRODUCT(SUMIF(INDIRECT("\'"&{"Lamps","Last year"}&"\'!A1:A9"),">5"))': '30',
  '=SUMPRODUCT(SUBTOTAL(9,OFFSET(C2,ROW(C2:C6)-2,0))*(B2:B6="Hall"))': '15',
  '=@C2:C6': '#VALUE!',
  '=@C:C+@A2:K2+1': '1',
  '=SUMPRODUCT(C2:C6*(ROW(C2:C6)>4))+COLUMN(C:C)': '37',
  '=SORTBY(A2:A6,B2:B6,1,C2:C6,-1)': 'Meadow, meadow XL, Kiln, Reed, Harbour',
  '=UNIQUE(B2:B6,,TRUE)': 'Study, Porch',
  '=SORT(UNIQUE(B2:B6))': 'Hall, Porch, Study',
  // Texts
  '=PROPER(MID("old lamp",2,99))': 'Ld Lamp',
  '=LEFT("abcde",1.9)&RIGHT("abcde",2.5)&MID("abcde",2.5,2.5)': 'adebc',
  '=PROPER("lee-smith ÖST")': 'Lee-Smith Öst',
  '=SEARCH("r?O","Harbour")': '3',
  '=SEARCH("B*r","Harbour")': '4',
  '=TEXTBEFORE("a-b-c","-",-1)&TEXTAFTER("aXbxc","x",1,1)': 'a-bbxc',
  '=TEXTSPLIT("a,b;c",",",";",,,"none")': 'a, b, c, none',
  '=HYPERLINK("https://wickford.test","Shop")': 'Shop',
  '=SUBSTITUTE("a-b-c","-","+")&SUBSTITUTE("a-b-c","-","+",2)': 'a+b+ca-b+c',
  '=TEXTJOIN(", ",TRUE,A2:A4)': 'Meadow, Harbour, Kiln',
  '=TEXT(1234.5,"#,##0.00")': '1,234.50',
  // Dates, times, money and shares are written as they came
  '=E2': '2024-03-05',
  '=E2+7': '2024-03-12',
  '=E3-E2': '117',
  '=E3-"2024-03-05"': '117',
  '=E2+F5': '2024-03-05 17:30',
  '=MAX(E2:E6)': '2025-01-31',
  '=EDATE(E5,1)': '2025-02-28',
  '=TEXT(E2,"dddd")': 'Tuesday',
  '=NETWORKDAYS(E2,E3)': '84',
  '=F5-F6': '8:30',
  '=F3+F3': '£10.00',
  '=C2*F3': '£60.00',
  '=F3*F4/2': '£0.13',
  '=2*F3/F3': '2',
  '=SUMPRODUCT(C2:C4,F2:F4)': '£35.00',
  '=ROUND(F3*20.33%,1)': '£1.00',
  '=F4*200': '10',
  '=F4+F4/4': '6.25%',
  '=F5+F6': '26:30',
  '=TIME(6,9,0)': '6:09',
  // Money over time
  '=PMT(5%/12,360,-200000)': '1073.64325',
  '=IRR({-100,60,60})': '0.13066239',
  // What cannot be worked out says why
  '=1/0': '#DIV/0!',
  '="a"*1': '#VALUE!',
  '=(1+2': '#ERROR!',
  '=Other!A1': '#REF!',
  '=UNKNOWN(1)': '#NAME?',
  '=MATCH("Fern",A2:A6,0)': '#N/A',
  '=H21+1': '#CYCLE!',
  // What would take for ever
  '=WORKDAY(E2,1000000000)': '#NUM!',
  '=COUNTIF(A2:A6,REPT("*a",99)&"b")': '0',
  [`=${'OFFSET('.repeat(99)}C2${',0,0)'.repeat(99)}`]: '12',
  '=SUM(A30:ZZ9999)': '#CALC!',
  '=SUM(OFFSET(A1,0,0,1,1E9))': '#REF!',
  '=WRAPROWS(A1:A9,1E9)': '#CALC!',
  '=LINEST(SEQUENCE(400),SEQUENCE(400,250))': '#CALC!',
  '=IMREAL(REPT("1",30000)&"x")': '#NUM!',
  '=CONVERT(1,REPT("2",9999),"m")': '#N/A',
  '=SUM(SEQUENCE(9999)*SEQUENCE(1,9999))': '#CALC!',
  '=SUBSTITUTE(REPT("a",9999),"a",REPT("b",9999))': '#VALUE!',
};

test.each(Object.entries(FORMULAS))('%s shows %s', (formula, text) => expect(shown(formula)).toBe(text));

test('plain cells show what was typed', () => {
  const { textAt } = calculate(book(sheetOf('A', [['5%', true, null, '1,250.50']])));
  expect([0, 1, 2, 3, 4].map((column) => textAt('A', 0, column))).toEqual(['5%', 'true', '', '1,250.50', '']);
});

test('a formula from a file keeps how it is written, and its value where it cannot be worked out here', () => {
  const cells = {
    0: { v: 12 },
    1: { f: '=A1/48', v: '20%', pattern: '0%' },
    2: { f: '=A1/0', v: 3 },
    3: { f: '=IFERROR(CUBEVALUE(A1),0)', v: 1500 },
    4: { f: "='[Prices.xlsx]Lamps'!A1*2", v: '2024-03-05' },
    5: { f: '=D1*2+E1*0' },
    6: { f: '=SUM(A1:B1)*2', pattern: '[h]:mm' },
    7: { f: '=A1', pattern: '"never ends' },
    8: { f: '=CUBEVALUE(A1)', v: 0.5, pattern: '0%' },
    9: { f: '=CUBEVALUE(A1)' },
    10: { f: '=addUp(@A2:A9,1)', v: 7 },
  };
  const { textAt, noteAt } = calculate(book({ ...sheetOf('A', []), cellData: { 0: cells } }));
  const texts = Object.keys(cells).map((column) => textAt('A', 0, Number(column)));
  expect(texts).toEqual([
    '12',
    '25%',
    '#DIV/0!',
    '1500*',
    '2024-03-05*',
    '3000',
    '588:00',
    '12',
    '50%*',
    '#NAME?',
    '7*',
  ]);
  expect(texts.map((_, column) => noteAt('A', 0, column)).flatMap((note, column) => (note ? column : []))).toEqual([
    3, 4, 8, 10,
  ]);
});

test('amounts count as people in other countries type them', () => {
  const typed = [
    ['£ 1,200'],
    ['1.234,56 €'],
    ['€ -34,56'],
    ['₹1,00,000'],
    ['12,5'],
    ['(1)'],
    ['1,0845'],
    ['2 - 4'],
    ['1,250'],
  ];
  const asked = {
    '=A1*2': '£2,400.00',
    '=A2+A3': '€1,200.00',
    '=SUM(A2:A3,A5)': '€1,212.50',
    '=SUM(A1:A5)': '102412.5',
    '=A1+A2': '2434.56',
    '=A4/4': '₹25,000.00',
    '="Line "&A6': 'Line (1)',
    '=SUM(A6:A8)': '1.0845',
    '=SUM(A9,89.9)': '1,339.9',
  };
  const workbook = book(sheetOf('A', [...typed, Object.keys(asked)]));
  expect(Object.keys(asked).map((_, column) => calculate(workbook).textAt('A', 9, column))).toEqual(
    Object.values(asked),
  );
});

test('a code stays the text that it is, and only arithmetic reads a number in it', () => {
  const codes = [
    ['01067', 'Dresden'],
    ['04109', 'Leipzig'],
    ['12E3', 5],
  ];
  const asked = {
    '=A1&" "&B1': '01067 Dresden',
    '=LEFT(A1,2)': '01',
    '=VLOOKUP("04109",A1:B3,2,FALSE)': 'Leipzig',
    '=A3': '12E3',
    '=A1+1': '1068',
    '=SUM(A1,A1:B3)': '5',
    '=COUNTIF(A1:A3,"04109")': '1',
    '=COUNTIF(A1:A3,4109)': '1',
  };
  const workbook = book(sheetOf('A', [...codes, Object.keys(asked)]));
  expect(Object.keys(asked).map((_, column) => calculate(workbook).textAt('A', 3, column))).toEqual(
    Object.values(asked),
  );
});

test('a text from a file counts as nothing else, and an error in a cell as one', () => {
  const cells = {
    0: { v: '5%', pattern: '@' },
    1: { v: 2 },
    2: { v: '#N/A' },
    3: { f: '=SUM(A1:B1)&A1' },
    4: { f: '=ISNA(C1)' },
  };
  const { textAt } = calculate(book({ ...sheetOf('A', []), cellData: { 0: cells } }));
  expect([3, 4].map((column) => textAt('A', 0, column))).toEqual(['25%', 'true']);
});

test('a choice that is not taken may lead in a circle', () =>
  expect(calculate(book(sheetOf('A', [[1, '=IF(A1>0,A1,B1)']]))).textAt('A', 0, 1)).toBe('1'));

test('a list that is laid out over several cells is shown part by part, and as a list where it has outgrown them', () => {
  const shownWith = (height: number) => {
    const { textAt, noteAt } = calculate(
      book(sheetOf('A', [[3, `=SORT(A1:A${height})`], [1, '=@(B1#)'], [2, '=SUM(B1:B2)'], [9]])),
    );
    return [0, 1, 2].map((row) => [textAt('A', row, 1), noteAt('A', row, 1)]);
  };
  expect(shownWith(2)).toEqual([
    ['1', undefined],
    ['3', undefined],
    ['4', undefined],
  ]);
  expect(shownWith(3)).toEqual([
    ['1, 2, 3', 'list'],
    ['2', undefined],
    ['3', undefined],
  ]);
});

test('a formula reads the same cells of several sheets', () => {
  const months = ['Jan', 'Feb', 'Mar'].map((name, at) => sheetOf(name, [[at + 1, 'x']]));
  const shownIn = (formula: string) => calculate(book(...months, sheetOf('Year', [[formula]]))).textAt('Year', 0, 0);
  expect(['=SUM(Jan:Mar!A1)', '=COUNTA(Jan:Mar!A1:B1)', "=MAX('feb:Mar'!A1)", '=SUM(Jan:May!A1)'].map(shownIn)).toEqual(
    ['6', '6', '3', '#REF!'],
  );
});

test('a grand total counts each amount once, though there are subtotals between them', () => {
  const rows = [[5], [7], ['=SUBTOTAL(9,A1:A2)'], [8], ['=subtotal(9,A4)'], ['=SUBTOTAL(9,A1:A5)&" of "&SUM(A1:A5)']];
  expect(calculate(book(sheetOf('A', rows))).textAt('A', 5, 0)).toBe('20 of 40');
});

test('a chain of any length is worked out, and one that bites its tail says so', () => {
  const chain = Array.from({ length: 5000 }, (_, row) => [row === 4999 ? 1 : `=A${row + 2}+1`]);
  expect(calculate(book(sheetOf('A', chain))).textAt('A', 0, 0)).toBe('5000');
  chain[4999] = ['=A1'];
  const circle = sheetOf('A', chain);
  expect(calculate(book(circle)).textAt('A', 0, 0)).toBe('#CYCLE!');
  // What another program has found in many rounds stays.
  const found = Object.fromEntries(chain.map(([f], row) => [row, { 0: { f: String(f), v: 5000 - row } }]));
  expect(calculate(book({ ...circle, cellData: found })).textAt('A', 0, 0)).toMatch(/^5000/);
});

test('work that takes longer than a moment is shown as such, and goes on from there', async () => {
  const ranks = Array.from({ length: 300 }, (_, row) => [
    `Room ${row % 5}`,
    row,
    `=SUMPRODUCT((A$1:A$300=A${row + 1})*(B$1:B$300>B${row + 1}))+1`,
    row ? `=D${row}+C${row + 1}` : '=C1',
  ]);
  const workbook = book(sheetOf('A', ranks));
  const calculation = calculate(workbook, 1);
  const texts = [calculation.textAt('A', 299, 3)];
  while (calculation.goOn()) {
    await new Promise((resolve) => setTimeout(resolve));
    texts.push(calculation.textAt('A', 299, 3));
  }
  expect(texts.length).toBeGreaterThan(2);
  expect([texts[0], texts.at(-1)]).toEqual(['…', String((5 * 60 * 61) / 2)]);
});
