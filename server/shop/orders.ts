import type { output } from 'zod';

import {
  type OrderLine,
  REFUNDABLE_STATUSES,
  refundedOf,
  type SessionUser,
  type ShopOrder,
  type shopOrderPatchSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { checkSeen, onNewest, sentIn } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { whenAt } from '../core/when';
import { Written } from '../core/written';
import { checkReaders } from '../mail/addresses';
import { writeToBuyer } from './letters';
import { moveStock } from './products';

/** What a line came to when it was ordered. Parts of it are refunded to the last unit. */
type StoredLine = OrderLine & { refundedQty: number; totals: { merchandise: string; tax: string } };

export type StoredOrder = Omit<ShopOrder, 'lines'> & {
  placedAt: string;
  lines: StoredLine[];
  mail: NonNullable<ShopOrder['mail']>;
  books: {
    /** The shipping charge, until it is refunded. */
    shippingLeft: string;
    merchandiseRefunded: string;
    /** What the platform takes of the merchandise, in basis points, and what of that has gone back. */
    takeRate: number;
    feeReversed: string;
  };
};

export const orders = (org: Org) => org.records<StoredOrder>('shop-order');

export const findOrder = (org: Org, id: string) => orders(org).need(id, 'This order no longer exists.');

export const viewOrder = ({ books: _, lines, ...order }: StoredOrder): ShopOrder => ({
  ...order,
  lines: lines.map(({ totals: _, ...line }) => line),
});

/**
 * All orders. They come as they are stored, but for the books: to parse thousands and write them again would keep
 * everybody waiting.
 */
export function listOrders(org: Org) {
  const { items } = orders(org).written({}, { by: 'placedAt', descending: true, without: ['books'] });
  return new Written('{"orders":[', items, ']}');
}

export function showOrder(org: Org, id: string) {
  const order = findOrder(org, id);
  // The client shows this time as it is.
  return { order: viewOrder(order), placedAt: whenAt(order.placedAt, organizationOf(org).timezone) };
}

type Change = output<typeof shopOrderPatchSchema>;

const NEXT: Partial<Record<ShopOrder['status'], Change['status']>> = {
  placed: 'cancelled',
  paid: 'packed',
  packed: 'shipped',
  shipped: 'delivered',
};

/** Refuses a step that an order is past. The same status may be a retry after a lost answer, or a colleague was faster. */
function checkNext({ status }: StoredOrder, wanted: Change['status']) {
  if (!wanted || wanted === status || wanted === NEXT[status]) return;
  const isPaid = wanted === 'cancelled' && REFUNDABLE_STATUSES.includes(status);
  refuse(409, `This order is ${status} by now.${isPaid ? ' Refund it instead.' : ''}`);
}

export function changeOrder(org: Org, id: string, change: Change, user?: SessionUser): ShopOrder {
  const order = findOrder(org, id);
  checkNext(order, sentIn(change).status); // Before anybody is asked about the note.
  const { status: wanted, trackingNote } = onNewest(order, change);
  const status = wanted === order.status ? undefined : wanted;
  const noteBefore = order.trackingNote;
  if (trackingNote !== undefined) order.trackingNote = trackingNote?.trim() || null;
  // The buyer reads the note word for word.
  if (user && order.buyer && order.trackingNote !== noteBefore) checkReaders(org, user, [order.buyer.email]);
  if (status) {
    checkSeen({ refunded: refundedOf(order.lines) }, change, 'Something of this order has been refunded meanwhile.');
    if (status === 'shipped' && !order.trackingNote) refuse(400, 'Write a tracking note before you ship the order.');
    order.status = status;
  }
  if (status === 'cancelled') for (const { variantId, qty } of order.lines) moveStock(org, variantId, qty);
  // A corrected note is sent again: whoever waits for a parcel has read the wrong one.
  const news = status ? 'is on its way' : order.trackingNote !== noteBefore && 'has a new tracking note';
  if (order.status === 'shipped' && news && order.trackingNote)
    order.mail.shippedSent = writeToBuyer(org, order, news, order.trackingNote);
  return viewOrder(orders(org).put(order));
}

export function redactBuyer(org: Org, id: string) {
  orders(org).put({ ...findOrder(org, id), buyer: null });
}
