import type { output } from 'zod';

import {
  allocatedChunk,
  currencyExponent,
  feeReversalMinor,
  minorToDecimal,
  platformFeeMinor,
  REFUNDABLE_STATUSES,
  refundedOf,
  type ShopOrder,
  type shopRefundSchema,
} from '@/shared';

import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { writeToBuyer } from './letters';
import { findOrder, orders, type StoredOrder, viewOrder } from './orders';
import { moveStock } from './products';
import { isRepeated } from './repeats';

type Refund = output<typeof shopRefundSchema>;

/** Takes units out of the lines of an order, and gives what they came to. */
function refundLines({ lines }: StoredOrder, units: Refund['lines']) {
  let [merchandise, tax] = [0n, 0n];
  for (const { variantId, qty } of units) {
    const line =
      lines.find((ordered) => ordered.variantId === variantId) ?? refuse(404, 'This was not part of the order.');
    const left = line.qty - line.refundedQty;
    if (qty > left) refuse(409, `Of ${line.sku}, ${left} can still be refunded.`);
    merchandise += allocatedChunk(BigInt(line.totals.merchandise), line.qty, line.refundedQty, qty);
    tax += allocatedChunk(BigInt(line.totals.tax), line.qty, line.refundedQty, qty);
    line.refundedQty += qty;
  }
  return { merchandise, tax };
}

/** Gives the platform's fee on what is refunded back to the store. */
function reverseFee({ merchandiseSubtotalMinor, books }: StoredOrder, merchandise: bigint) {
  const original = BigInt(merchandiseSubtotalMinor);
  const [refunded, reversed] = [BigInt(books.merchandiseRefunded), BigInt(books.feeReversed)];
  const fee = feeReversalMinor({
    originalMerchandiseMinor: original,
    originalFeeMinor: platformFeeMinor(original, books.takeRate),
    alreadyRefundedMerchandiseMinor: refunded,
    alreadyReversedFeeMinor: reversed,
    thisMerchandiseMinor: merchandise,
    rateBps: books.takeRate,
  });
  books.merchandiseRefunded = String(refunded + merchandise);
  books.feeReversed = String(reversed + fee);
}

export function refundOrder(org: Org, id: string, request: Refund): ShopOrder {
  const { idempotencyKey, lines: units, refundShipping, restock } = request;
  const order = findOrder(org, id);
  const isAgain = isRepeated(org, idempotencyKey, { id, ...request });
  if (isAgain) return viewOrder(order);
  const refunded = refundedOf(order.lines);
  checkSeen({ refunded }, request, 'Something has been refunded meanwhile. See what is left before you refund more.');
  checkSeen({ status: order.status }, request, `This order is ${order.status} by now. Look at it again, then refund.`);
  if (!REFUNDABLE_STATUSES.includes(order.status)) refuse(409, 'Only an order that is paid can be refunded.');
  if (units.length === 0 && !refundShipping) refuse(400, 'Choose what to refund.');

  const { books, lines, currency } = order;
  const shipping = refundShipping ? BigInt(books.shippingLeft) : 0n;
  if (refundShipping && shipping === 0n) refuse(409, 'No shipping charge is left to refund.');
  if (refundShipping) books.shippingLeft = '0';
  const { merchandise, tax } = refundLines(order, units);
  reverseFee(order, merchandise);
  if (restock) for (const { variantId, qty } of units) moveStock(org, variantId, qty);

  const isAll = books.shippingLeft === '0' && lines.every(({ qty, refundedQty }) => qty === refundedQty);
  if (isAll) order.status = 'refunded';
  const amount = `${minorToDecimal(merchandise + tax + shipping, currencyExponent(currency))} ${currency}`;
  order.mail.refundedSent = writeToBuyer(
    org,
    order,
    isAll ? 'is refunded' : 'is refunded in part',
    `${amount} are on their way back to you.`,
  );
  return viewOrder(orders(org).put(order));
}
