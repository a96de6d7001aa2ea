/*
 * Pins down the store's arithmetic with worked amounts: rounding, fees, currency conversion, tax,
 * cart totals and refunds in parts. The expected values are bigints, which toBe compares by value.
 * Where several inputs are wrong at once, the expected message also fixes which check comes first.
 */
import { expect, test } from 'vitest';

import {
  allocatedChunk,
  allocatedThrough,
  type CartLineInput,
  decimalToMinor,
  feeReversalMinor,
  lineAmounts,
  minorToDecimal,
  platformFeeMinor,
  quoteCart,
  roundHalfUpDiv,
  unitsPerUsdToScaled,
  usdCatalogToMinor,
} from './shopMoney';

// The fee on 149 at 100 basis points is (14,900 + 5,000) / 10,000, cut to 1; on 150 it is 20,000 /
// 10,000, so 2. 19.99 dollars at 83.25 make 166,416.75 minor units, rounded to 166,417. With no
// units at all, the total is returned before anything is divided by 0.
test.each([
  ['half of 5', () => roundHalfUpDiv(5n, 2n), 3n],
  ['a third of 4', () => roundHalfUpDiv(4n, 3n), 1n],
  ['the fee on 149', () => platformFeeMinor(149n, 100), 1n],
  ['the fee on 150', () => platformFeeMinor(150n, 100), 2n],
  ['12.5 with 2 places', () => decimalToMinor(' 12.5 ', 2), 1250n],
  ['7 without places', () => decimalToMinor('7', 0), 7n],
  ['a dollar in a currency without places', () => usdCatalogToMinor('1.00', unitsPerUsdToScaled('150'), 0), 150n],
  ['a dear thing', () => usdCatalogToMinor('10000', unitsPerUsdToScaled('83.25'), 2), 83_250_000n],
  ['19.99 dollars', () => usdCatalogToMinor('19.99', unitsPerUsdToScaled('83.25'), 2), 166_417n],
  ['all units of none', () => allocatedThrough(1000n, 0, 1), 1000n],
])('%s', (_, count, amount) => expect(count()).toBe(amount));

// Each call is wrapped in a function so that expect can catch what it throws. Some have two
// faults: minorToDecimal(-1n, 5) must name the exponent, not the negative amount, and
// usdCatalogToMinor('x', 0n, 2) the rate, not the text.
test.each([
  [() => roundHalfUpDiv(1n, 0n), 'shop money is non-negative'],
  [() => platformFeeMinor(-1n, 10_001), 'shop money is non-negative'],
  [() => platformFeeMinor(1n, 2.5), 'take rate out of range'],
  [() => decimalToMinor('0.125', 2), 'shop money is non-negative'],
  [() => decimalToMinor('-1', 2), 'shop money is non-negative'],
  [() => decimalToMinor('7.0', 0), 'currency exponent out of range'],
  [() => minorToDecimal(-1n, 5), 'currency exponent out of range'],
  [() => unitsPerUsdToScaled('1,5'), 'units_per_usd is invalid'],
  [() => unitsPerUsdToScaled('0.12345678901'), 'units_per_usd has more than 10 fraction digits'],
  [() => usdCatalogToMinor('x', 0n, 2), 'units_per_usd is invalid'],
  [() => allocatedChunk(1000n, 3, 2, 2), 'refund qty out of range'],
])('%s fails: %s', (count, message) => expect(count).toThrow(new Error(message)));

// 5 with 3 places is padded to "0005" before the point goes in, which gives "0.005".
test.each([
  [123_456n, 2, '1234.56'],
  [5n, 3, '0.005'],
  [0n, 2, '0.00'],
  [42n, 0, '42'],
])('%d with %d places reads %s, and back', (amount, exponent, text) => {
  expect(minorToDecimal(amount, exponent)).toBe(text);
  expect(decimalToMinor(text, exponent)).toBe(amount);
});

// On top: 3 × 333 = 999, and 18% of it is 179.82, so 180. Included: 10,000 × 1,800 / 11,800 =
// 1,525.4, so 1,525, which leaves 8,475. The amounts are compared in the order in which
// lineAmounts returns its keys.
test.each([
  ['exclusive', 3, 333n, [999n, 180n, 1179n]],
  ['inclusive', 1, 10_000n, [8475n, 1525n, 10_000n]],
] as const)('a line with %s tax', (priceMode, qty, unitMinor, amounts) =>
  expect(Object.values(lineAmounts({ qty, unitMinor, rateBps: 1800, priceMode }))).toEqual(amounts),
);

const line = { available: true, unitMinor: 100n, onHand: 5n, qty: 1, rateBps: 0 };

// The shipping of 50 is charged only if some line on sale has a quantity above 0. Asking for 6 of
// 5 is still priced, 100 + 600 + 50, but blocks the checkout. A quantity of -1 would make
// lineAmounts throw, yet an unavailable line never gets that far.
test.each<[string, Partial<CartLineInput>[], bigint, boolean]>([
  ['nothing', [], 0n, false],
  ['one thing', [{}], 150n, true],
  ['one thing and none of another', [{}, { qty: 0 }], 150n, true],
  ['none of anything', [{ qty: 0 }, { qty: 0 }], 0n, false],
  ['more than there is', [{}, { qty: 6 }], 750n, false],
  ['only what is gone', [{ available: false, qty: -1 }], 0n, false],
])('a cart with %s', (_, lines, buyerTotalMinor, checkoutAllowed) =>
  expect(
    quoteCart({ lines: lines.map((own) => ({ ...line, ...own })), priceMode: 'exclusive', shippingFlatMinor: 50n }),
  ).toMatchObject({ buyerTotalMinor, checkoutAllowed }),
);

test('refunds in parts give back the whole fee and the whole amount', () => {
  const order = { originalMerchandiseMinor: 10_000n, originalFeeMinor: 100n, rateBps: 100 };
  let [refunded, reversed] = [0n, 0n];
  const reversals = [3333n, 3333n, 3334n].map((thisMerchandiseMinor) => {
    const back = feeReversalMinor({
      ...order,
      alreadyRefundedMerchandiseMinor: refunded,
      alreadyReversedFeeMinor: reversed,
      thisMerchandiseMinor,
    });
    // Both totals must grow after each refund, because the next call reads them to see what is
    // left.
    refunded += thisMerchandiseMinor;
    reversed += back;
    return back;
  });
  // The fee on 3,334 alone would round to 33 and leave 1 behind. As this refund completes the
  // order, it returns all that remains: 100 - 66 = 34.
  expect(reversals).toEqual([33n, 33n, 34n]);
  // Each share is a difference of rounded running totals, 333, 667 and 1,000, so no unit is lost
  // or counted twice.
  expect([0, 1, 2].map((already) => allocatedChunk(1000n, 3, already, 1))).toEqual([333n, 334n, 333n]);
});
