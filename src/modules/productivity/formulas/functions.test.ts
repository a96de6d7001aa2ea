/*
 * Checks worksheet functions from end to end: each case is a formula that calculate works out in a
 * small workbook, and the text of its cell has to equal the expected one. FUNCTIONS holds argument
 * lists and results by function name, CASES turns them into whole formulas, and shown builds a new
 * workbook for each, so that no case sees the cells of another. Because shown text is compared,
 * rounding, date formats and error codes are tested together with the arithmetic.
 */
import { expect, test } from 'vitest';

import { emptyWorkbook } from '@/shared/sheets';

import { calculate } from './calculate';

/** What a formula shows alone in a sheet. */
function shown(f: string) {
  const workbook = emptyWorkbook();
  const [id = ''] = workbook.sheetOrder;
  // The sheet keeps the id that the workbook gave it, so sheetOrder still points to it. The
  // formula is in A1 and nothing else is filled, which is why cases use B1:B3 as blank cells:
  // COUNTIF with "" finds 3 there, and AND finds no truth value and gives #VALUE!.
  const sheet = { ...workbook.sheets[id], id, name: 'A', rowCount: 9, columnCount: 9, cellData: { 0: { 0: { f } } } };
  return calculate({ ...workbook, sheets: { [id]: sheet } }).textAt(id, 0, 0);
}

/**
 * Two lists of five for RSQ. Their products of deviations add up to 16.6 and their squares to 53.2
 * and 24.8, so the result is 16.6² / (53.2 * 24.8), about 0.20886.
 */
const PAIRS = '{2;3;9;1;8},{6;5;11;7;5}';

/** Functions with results that people know from other programs. */
const FUNCTIONS = {
  // Days
  NETWORKDAYS: { '"2026-01-16","2026-01-12"': '-5', '"2026-01-12","2026-01-23","2026-01-14"': '9' },
  'WORKDAY.INTL': { '"2026-01-16",1,11': '2026-01-17' },
  DAYS360: { '"2026-01-15","2026-02-28"': '43' },
  YEARFRAC: { '"2024-02-29","2032-02-29"': '8', '"2026-01-01","2026-07-02",1': '0.49863014' },
  WEEKNUM: { '"2026-01-04"': '2', '"2026-01-04",21': '1' },
  DATEDIF: { '"2025-01-31","2026-03-01","YM"': '1' },
  DATE: { '108,1,2': '2008-01-02' },
  // Rounding
  ROUND: { '1.005,2': '1.01', '-2.5,0': '-3', '1234,-2': '1200' },
  CEILING: { '5.4,0.1': '5.4', '-2.5,2': '-2' },
  'FLOOR.MATH': { '-8.1,2': '-10', '-8.1,2,-1': '-8' },
  ATAN2: { '1,2': '1.10714872' },
  ROMAN: { '499': 'CDXCIX', '499,2': 'XDIX' },
  BITLSHIFT: { '3,40': '3298534883328' },
  // Money
  IPMT: { '1%,2,12,1000,0,1': '-9.120309' },
  MIRR: { '{-120;39;30;21;37;46},10%,12%': '0.12609413' },
  IRR: { '{-70;12;15;18;21;26}': '0.08663095' },
  PRICE: { '"2008-02-15","2017-11-15",5.75%,6.5%,100,2': '94.6343616' },
  YIELD: { '"2008-02-15","2016-11-15",5.75%,95.04287,100,2': '0.06500001' },
  TBILLPRICE: { '"2008-03-31","2008-06-01",9%': '98.45' },
  VDB: { '2400,300,10,0,1': '480' },
  // Samples
  'NORM.S.INV': { '1': '#NUM!' },
  NORMSDIST: { '1.333333': '0.90878873' },
  'T.INV.2T': { '0.05,60': '2.00029782' },
  CHIINV: { '0.05,10': '18.3070381' },
  FDIST: { '15.20686486,6,4': '0.01' },
  'BETA.DIST': { '2,8,10,TRUE,1,3': '0.68547058' },
  'BINOM.DIST': { '5,10,0.5,FALSE': '0.24609375' },
  'BINOM.INV': { '6.9,0.5,0.75': '4', '-1,0.5,0.5': '#NUM!', '1E300,0.5,0.5': '#CALC!' },
  'LOGNORM.DIST': { '4,3.5,1.2,TRUE': '0.03908356', '4,3,-1,TRUE': '#NUM!' },
  'POISSON.DIST': { '300,250,TRUE': '0.99904778' },
  'T.TEST': { '{3;4;5;8;9;1;2;4;5},{6;19;3;2;14;4;5;17;1},2,1': '0.19601578' },
  SUMPRODUCT: { '3,4,5': '60', '{1,2},{3,"x"}': '3', '{1,2},{1;2}': '#VALUE!' },
  STDEV: { '5': '#DIV/0!', 'B1:B3': '#DIV/0!' },
  VARP: { '5': '0', 'B1:B3': '#DIV/0!' },
  RSQ: { [PAIRS]: '0.20885884' },
  TREND: { '{1;2;3}': '1, 2, 3' },
  LINEST: { '{1;9;5;7},{0;4;2;3}': '2, 1', '{1;9;5;7},{0;4;2;3},,FALSE': '2, 1' },
  'PERCENTILE.EXC': { '{1,2,3,6,6,6,7,8,9},0.25': '2.5' },
  AGGREGATE: { '14,6,{3,5,8}/{1,0,1},1': '8' },
  // Lists, units and the rest
  VSTACK: { '{1,2},3': '1, 2, 3, #N/A' },
  HSTACK: { '{1;2},{3;4}': '1, 3, 2, 4' },
  MINVERSE: { '{4,-1;2,0}': '0, 0.5, -1, 2' },
  CONVERT: {
    '100,"C","F"': '212',
    '1,"km2","ha"': '100',
    '1,"cm3","l"': '0.001',
    '5,"cm3","tspm"': '1',
    '3,"dm3","l"': '3',
    '1,"keV","eV"': '1000',
    '1,"lbm","kg"': '0.45359237',
    '1,"m","kg"': '#N/A',
    '1,"kg","lb"': '#N/A',
  },
  IMPRODUCT: { '"3+4i","5-3i"': '27+11i' },
  'ERROR.TYPE': { '1/0': '2' },
  CHOOSE: { '2.9,"a","b","c"': 'b' },
  TIME: { '25,30,0': '1:30' },
  DOLLAR: { '-1234.567,1': '($1,234.6)' },
  GAMMAINV: { '0.5,66000,1': '65999.6667' },
  FIXED: { '"x"': '#VALUE!', '1234.567,-2': '1,200' },
  REPLACE: { '2009,3,2,"10"': '2010' },
  COUNTIF: { 'B1:B3,""': '3', '{1;#N/A;3},"#N/A"': '1', '{1;#N/A;3},"<>#N/A"': '2' },
  CONCATENATE: { '"Price: ",{#N/A}': '#N/A' },
  TEXTJOIN: { '", ",TRUE,{1,#N/A}': '#N/A' },
  NPV: { '10%,{5;#N/A}': '#N/A' },
  CODE: { '5': '53' },
  INDIRECT: { '"R1C2",FALSE': '0', '"Prices"': '#NAME?', '"no name"': '#REF!' },
  TEXT: { '"lamp",";;;@ x"': 'lamp x', 'TRUE,"0"': 'TRUE', '5,""': '' },
  IF: { '"true",1,2': '1' },
  AND: { '"FALSE",1': 'false', '1,{1,"x"}': 'true', '1,"x"': '#VALUE!', 'B1:B3': '#VALUE!' },
  OR: { '"TRUE",0': 'true' },
  DEC2HEX: { '255,4': '00FF' },
  NOT: { '"FALSE"': 'true', B1: 'true' },
  OFFSET: { 'B2,-1.9,"1.9"': '0', 'B2,1,,,1': '0', 'B2,0,0,0': '#REF!' },
  MATCH: { '5,{2;3;5;2;4;6;3;2;5;1}': '9' },
  INDEX: { '{1;2;3},-1': '#VALUE!' },
  DATEVALUE: { '"1/15/1998"': '1998-01-15', '"1/5/1998"': '#NAME?', '"1/1/30"': '1930-01-01' },
  YEAR: { '"11/21/61"': '1961', '"1/5/1998"': '#NAME?', '"lamp"': '#VALUE!' },
  ADDRESS: { '0,2': '#VALUE!' },
  EXACT: { '1,"1"': 'true' },
};
/**
 * The name and the key are joined as they stand, so DATE with "108,1,2" becomes =DATE(108,1,2),
 * and texts within a key need their own double quotes. A result with several cells is written row
 * by row: HSTACK of {1;2} and {3;4} is expected as "1, 3, 2, 4".
 */
const CASES = Object.entries(FUNCTIONS).flatMap(([name, cases]) =>
  Object.entries(cases).map(([args, text]) => [`=${name}(${args})`, text]),
);

// The comparison is exact, so an expected number needs just the digits that the cell shows, such
// as 65999.6667 for GAMMAINV.
test.each(CASES)('%s is %s', (formula, text) => expect(shown(formula ?? '')).toBe(text));
