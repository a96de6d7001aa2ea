import type { ShopOrderPatch, ShopRefund } from '@/shared/requests';
import { type OrderLine, REFUNDABLE_STATUSES, type ShopOrder } from '@/shared/shop';

type Status = ShopOrder['status'];
type Step = { status: NonNullable<ShopOrderPatch['status']>; label: string; needsNote?: boolean };

/** What follows each status when the store's people go on with an order. */
export const NEXT_ORDER_STEP: Partial<Record<Status, Step>> = {
  paid: { status: 'packed', label: 'Mark packed' },
  packed: { status: 'shipped', label: 'Mark shipped', needsNote: true },
  shipped: { status: 'delivered', label: 'Mark delivered' },
};

export const isRefundable = ({ status }: ShopOrder) => REFUNDABLE_STATUSES.includes(status);

const isSent = ({ status }: ShopOrder) => status === 'shipped' || status === 'delivered';

/** Whether a letter that the buyer should have by now has not gone out. */
export function emailNotSent(order: ShopOrder): boolean {
  const { mail, status } = order;
  if (!mail) return false;
  return (
    (!mail.paidSent && (isRefundable(order) || status === 'refunded')) ||
    (!mail.shippedSent && isSent(order)) ||
    (!mail.refundedSent && status === 'refunded')
  );
}

/** How many of a line can still be refunded. */
export const leftOf = ({ qty, refundedQty = 0 }: OrderLine) => qty - refundedQty;

/** What is to be refunded as it is typed: how many of each variant, and the shipping charge. */
export type Refund = { quantities: Record<string, string>; refundShipping: boolean; restock: boolean };

const typedQty = ({ quantities }: Refund, { variantId }: OrderLine) => Number(quantities[variantId] ?? 0);

export const canRefund = (refund: Refund, { lines }: ShopOrder) =>
  refund.refundShipping ||
  lines.some((line) => {
    const qty = typedQty(refund, line);
    return Number.isInteger(qty) && qty >= 1 && qty <= leftOf(line);
  });

/** The request for a refund. Whether there is as much left as somebody has typed is for the server to say. */
export const refundOf = (refund: Refund, { lines }: ShopOrder): Omit<ShopRefund, 'idempotencyKey'> => ({
  lines: lines
    .filter((line) => leftOf(line) > 0) // Lines that were refunded have no field any more.
    .map((line) => ({ variantId: line.variantId, qty: typedQty(refund, line) }))
    .filter(({ qty }) => Number.isInteger(qty) && qty > 0),
  refundShipping: refund.refundShipping,
  restock: refund.restock,
});
