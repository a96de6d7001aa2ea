import { expect, test } from 'vitest';

import { withPlainSigns } from './typedFormula';

test.each([
  ['=IF(A1=“”,“It’s empty”,„ja“)', '=IF(A1="","It’s empty","ja")'],
  ['=SUM(‘Last year’!A1:A2)–—B1', "=SUM('Last year'!A1:A2)---B1"],
  ["='Jan–Mar'!A1×‘Apr–Jun’!A1÷2−1", "='Jan–Mar'!A1*'Apr–Jun'!A1/2-1"],
  ['=IF(A1>1,5;„a;b“;SUM(A1;2))', '=IF(A1>1.5,"a;b",SUM(A1,2))'],
  ['=SUM({1;2},3,4)', '=SUM({1;2},3,4)'],
  ['=ROUND(B2,1)+SUM(B3;0,5)', '=ROUND(B2,1)+SUM(B3,0.5)'],
  ['="He said “yes” – twice"', '="He said “yes” – twice"'],
  ['“yes”', '“yes”'],
])('%s is read as %s', (typed, formula) => expect(withPlainSigns(typed)).toBe(formula));

test.each([
  ['=A1*1,19', '=A1*1.19'],
  ['=(SUM(A1,2)+0,5)*1,5', '=(SUM(A1,2)+0.5)*1.5'],
])('where the comma stands before the decimals, %s is read as %s, and stays elsewhere', (typed, formula) =>
  expect([withPlainSigns(typed, ','), withPlainSigns(typed, '.')]).toEqual([formula, typed]),
);

test('a day in a formula is the same one as in a cell that is typed on this device', () => {
  const typed = '=COUNTIF(A1:A9,">=1/2/2027")&"1/2"&"He said ""3/4/2027"" twice"';
  const meant = (day: string) => typed.replace('1/2/2027', day);
  expect([withPlainSigns(typed, '.', true), withPlainSigns(typed, '.', false)]).toEqual([
    meant('2027-02-01'),
    meant('2027-01-02'),
  ]);
});
