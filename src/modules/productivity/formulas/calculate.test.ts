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
  return calculate(book({ ...lamps, cellData }, sheetOf('Last year', [[10], [20]])))('Lamps', 20, 7);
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
  // Whole ranges, other sheets
  '=sum($C$2:C6)': '53',
  '=SUM(C:C)': '53',
  "=SUM('Last year'!A1:A2)": '30',
  '=SUM(F2:F4)': '£5.05',
  '=AVERAGE(C2,Z9,C3)': '9.5',
  '=COUNT(A1:D6)': '10',
  '=COUNTBLANK(A1:A9)': '3',
  '=MEDIAN(C2:C6)': '7',
  '=STDEV(C2:C6)': '12.2596900450215',
  '=RANK(7,C2:C6)': '3',
  '=SUBTOTAL(109,C2:C6)': '53',
  '=SUMPRODUCT((B2:B6="Hall")*C2:C6)': '15',
  '=ROUND(-2.5,0)': '-3',
  '=MOD(-3,2)': '1',
  // Decisions
  '=IF(C4,"sold","none")': 'none',
  '=IF(C2>10,F99,"few")': '',
  '=IFS(C2>20,"a",C2>10,"b")': 'b',
  '=IFERROR(1/0,"none")': 'none',
  '=AND(C2>1,NOT(C4>1))': 'true',
  // Looking things up
  '=VLOOKUP("kiln",A2:D6,4,FALSE)': '210',
  '=VLOOKUP(10,{1,"a";5,"b";20,"c"},2)': 'b',
  '=IFNA(VLOOKUP("Fern",A:D,3,FALSE),"none")': 'none',
  '=HLOOKUP("Price",A1:E6,3,FALSE)': '140',
  '=INDEX(D2:D6,MATCH("R*",A2:A6,0))': '45',
  '=XLOOKUP("Reed",A2:A6,B2:B6)': 'Porch',
  '=SUMIFS(C2:C6,B2:B6,"Hall",C2:C6,">3")': '12',
  '=COUNTIF(A2:A6,"mead*")': '2',
  '=COUNTIF(E2:E6,">"&DATE(2024,6,1))': '3',
  '=AVERAGEIF(B2:B6,"<>Hall",C2:C6)': '19',
  '=SUM(OFFSET(C2,1,0,2))': '7',
  '=INDIRECT("C"&2)': '12',
  '=SORT(UNIQUE(B2:B6))': 'Hall',
  // Texts
  '=PROPER(MID("old lamp",2,99))': 'Ld Lamp',
  '=SUBSTITUTE("a-b-c","-","+")': 'a+b+c',
  '=TEXTJOIN(", ",TRUE,A2:A4)': 'Meadow, Harbour, Kiln',
  '=TEXT(1234.5,"#,##0.00")': '1,234.50',
  // Dates, times, money and shares are written as they came
  '=E2': '2024-03-05',
  '=E2+7': '2024-03-12',
  '=E3-E2': '117',
  '=MAX(E2:E6)': '2025-01-31',
  '=EDATE(E5,1)': '2025-02-28',
  '=TEXT(E2,"dddd")': 'Tuesday',
  '=NETWORKDAYS(E2,E3)': '84',
  '=F5-F6': '8:30',
  '=F3+F3': '£10.00',
  '=F4*200': '10',
  // Money over time
  '=PMT(5%/12,360,-200000)': '1073.64324602428',
  '=IRR({-100,60,60})': '0.13066238629275',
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
  '=SUM(A30:ZZ9999)': '#CALC!',
  '=SUBSTITUTE(REPT("a",9999),"a",REPT("b",9999))': '#VALUE!',
};

test.each(Object.entries(FORMULAS))('%s shows %s', (formula, text) => expect(shown(formula)).toBe(text));

test('plain cells show what was typed', () => {
  const textAt = calculate(book(sheetOf('A', [['5%', true, null, '1,250.50']])));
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
  };
  const textAt = calculate(book({ ...sheetOf('A', []), cellData: { 0: cells } }));
  const texts = Object.keys(cells).map((column) => textAt('A', 0, Number(column)));
  expect(texts).toEqual(['12', '25%', '#DIV/0!', '1500', '2024-03-05', '3000', '588:00', '12', '50%', '#NAME?']);
});

test('a chain of any length is worked out, and one that bites its tail says so', () => {
  const chain = Array.from({ length: 5000 }, (_, row) => [row === 4999 ? 1 : `=A${row + 2}+1`]);
  expect(calculate(book(sheetOf('A', chain)))('A', 0, 0)).toBe('5000');
  chain[4999] = ['=A1'];
  expect(calculate(book(sheetOf('A', chain)))('A', 0, 0)).toBe('#CYCLE!');
});
