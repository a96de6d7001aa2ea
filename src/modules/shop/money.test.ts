import { expect, test } from 'vitest';

import { formatMoney, formatRate, priceMinor, rateBps, taxPreview, zeroMoney } from './money';

test.each([
  ['123456', 'GBP', 2, '£1,234.56'],
  [5000, 'JPY', 0, '¥5,000'],
  ['100000', 'KWD', 3, 'KWD 100.000'],
  ['9007199254740993', 'USD', 2, '$90,071,992,547,409.93'],
  [-5, 'USD', 2, '-5 USD'],
  [1.5, 'USD', 2, '1.5 USD'],
  [5, 'USD', 5, '5 USD'],
  [5, 'lamps', 2, '5 lamps'],
])('%s of %s with %d decimals reads %s', (minor, currency, exponent, text) =>
  expect(formatMoney(minor, currency, exponent).replace(/\s/, ' ')).toBe(text),
);

test('nothing is shown in any currency, known or not', () =>
  expect([zeroMoney('GBP'), zeroMoney('JPY'), zeroMoney('?')]).toEqual(['£0.00', '¥0', '0.00 ?']));

test.each([
  [0, '0%'],
  [1, '0.01%'],
  [250, '2.50%'],
  [10_000, '100%'],
])('%d basis points read %s', (bps, text) => expect(formatRate(bps)).toBe(text));

test.each([
  ['  ', 0],
  [' 18 ', 1800],
  ['12.345', 1235],
  ['1.005', 100],
  ['-0.004', 0],
  ['100.004', 10_000],
  ['100.005', null],
  ['-0.006', null],
  ['12,5', 1250],
  ['0x10', null],
  ['Infinity', null],
])('the rate %o is %o', (text, bps) => expect(rateBps(text)).toBe(bps));

test.each([
  ['10', 2, 1000n],
  [' 10.55 ', 2, 1055n],
  ['12,50', 2, 1250n],
  ['10.555', 2, null],
  ['1,000', 2, null],
  ['', 2, null],
  ['10.0', 0, null],
  ['10', 5, null],
])('the price %o with %d decimals is %o', (text, exponent, minor) => expect(priceMinor(text, exponent)).toBe(minor));

const typed = { rate: '18', priceMode: 'exclusive', label: ' VAT ', currency: 'USD', exponent: 2 } as const;

test.each([
  [{}, ['$100.00', '$18.00', '$118.00', 'VAT (18%)']],
  [{ priceMode: 'inclusive' }, ['$84.75', '$15.25', '$100.00', 'VAT (18%)']],
  [{ priceMode: 'inclusive', rate: '5' }, ['$95.24', '$4.76', '$100.00', 'VAT (5%)']],
  [{ rate: ' ', label: '' }, ['$100.00', '$0.00', '$100.00', 'Tax (0%)']],
  [{ currency: 'JPY', exponent: 0 }, ['¥100', '¥18', '¥118', 'VAT (18%)']],
  [{ rate: '100.01' }, null],
  [{ exponent: 5 }, null],
] as const)('a price of 100 with %o', (changes, shown) => {
  const preview = taxPreview({ ...typed, ...changes });
  expect(preview && Object.values(preview)).toEqual(shown);
});
