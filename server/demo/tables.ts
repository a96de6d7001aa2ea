import { cellsOf, workbookOf } from '../suiteFiles/convert/workbook';

type Rows = (string | number)[][];
const book = (sheets: Record<string, Rows>) =>
  workbookOf(
    'Workbook',
    Object.entries(sheets).map(([name, rows]) => ({ name, cellData: cellsOf(rows) })),
  );

/** What the spreadsheets of Wickford hold, by their titles. */
export const TABLES = {
  'What the fair costs': book({
    Budget: [
      ['What', 'Planned', 'Spent', 'Left'],
      ['Stand, 24 m²', 5200, 5200, '=B2-C2'],
      ['Carpet and walls', 900, 1140, '=B3-C3'],
      ['Travel and hotel', 1600, 730, '=B4-C4'],
      ['Lamps to lend', '=Lamps!D6', 0, '=B5-C5'],
      [],
      ['Total', '=SUM(B2:B5)', '=SUM(C2:C5)', '=SUM(D2:D5)'],
    ],
    Lamps: [
      ['Lamp', 'Pieces', 'Cost', 'Sum'],
      ['Harbour pendant', 6, 118, '=B2*C2'],
      ['Meadow table lamp', 8, 92, '=B3*C3'],
      ['Pier wall light', 4, 61, '=B4*C4'],
      [],
      ['Total', '=SUM(B2:B4)', '', '=SUM(D2:D4)'],
    ],
  }),
  'Glass that broke': book({
    Glass: [
      ['Month', 'Opal', 'Smoked'],
      ['January', 3, 9],
      ['February', 2, 11],
      ['March', 4, 7],
      ['Average', '=AVERAGE(B2:B4)', '=AVERAGE(C2:C4)'],
    ],
  }),
  'Prices for hotels': book({
    Prices: [
      ['Lamp', 'One', 'From ten'],
      ['Harbour pendant', 340, '=ROUND(B2*0.9,0)'],
      ['Meadow table lamp', 265, '=ROUND(B3*0.9,0)'],
      ['Pier wall light', 190, '=ROUND(B4*0.9,0)'],
    ],
  }),
  'Stock of last year': book({
    Stock: [
      ['Lamp', 'Pieces'],
      ['Pier wall light', 12],
    ],
  }),
};
