/*
 * Checks when a letter counts as missing, and how typed quantities become a refund request. The
 * fixtures hold just the fields that the tested functions read, hence the casts.
 */
import { expect, test } from 'vitest';

import type { OrderLine, ShopOrder } from '@/shared/shop';

import { canRefund, emailNotSent, refundOf } from './steps';

const mail = { paidSent: true, shippedSent: true, refundedSent: true };

// A missing letter counts only once the status calls for it, and an order without a mail record
// lacks none.
test.each([
  ['placed', { ...mail, paidSent: false }, false],
  ['paid', { ...mail, paidSent: false }, true],
  ['paid', { ...mail, shippedSent: false }, false],
  ['delivered', { ...mail, shippedSent: false }, true],
  ['delivered', { ...mail, refundedSent: false }, false],
  ['refunded', { ...mail, refundedSent: false }, true],
  ['refunded', undefined, false],
] as const)('an order that is %s with letters %o lacks one: %o', (status, sent, lacks) =>
  expect(emailNotSent({ status, mail: sent } as ShopOrder)).toBe(lacks),
);

const line = (variantId: string, qty: number, refundedQty?: number) => ({ variantId, qty, refundedQty }) as OrderLine;
/**
 * Of the lamps 3 - 1 = 2 are left, of the shades 1, and of the cords 1 - 1 = 0.
 */
const order = { lines: [line('lamp', 3, 1), line('shade', 1), line('cord', 1, 1)] } as ShopOrder;
const none = { quantities: {}, refundShipping: false, restock: true };

// Three lamps are more than the 2 left, so the refund can't be sent, yet the request still lists
// them. ' 2 ' is read as 2, '' as 0, and the cord drops out because none is left.
test.each([
  [{}, false, []],
  [{ quantities: { lamp: '0', shade: '1.5' } }, false, []],
  [{ quantities: { lamp: '3' } }, false, [{ variantId: 'lamp', qty: 3 }]],
  [{ quantities: { lamp: ' 2 ', shade: '', cord: '1' } }, true, [{ variantId: 'lamp', qty: 2 }]],
  [{ refundShipping: true }, true, []],
])('a refund of %o can be sent: %o', (typed, can, lines) => {
  const refund = { ...none, ...typed };
  expect(canRefund(refund, order)).toBe(can);
  expect(refundOf(refund, order)).toEqual({ lines, refundShipping: refund.refundShipping, restock: true });
});
