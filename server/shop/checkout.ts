/*
 * Turns a checkout into a stored order and marks the order paid once the payment is confirmed.
 * takeWares checks and lowers the stock and fixes the titles, prices and tax rates; quoteCart then
 * makes the totals and lineAmounts those of each line. Amounts are counted as BigInt and stored as
 * strings, since JSON has no form for BigInt.
 */
import type { output } from 'zod';

import {
  type CartLineInput,
  DEFAULT_TAKE_RATE_BPS,
  lineAmounts,
  quoteCart,
  type ShopOrder,
  type shopCheckoutSchema,
} from '@/shared';

import { isSwitchedOff } from '../core/access';
import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { currentStore } from './followOrganization';
import { writeToBuyer } from './letters';
import { findOrder, orders, viewOrder } from './orders';
import { moveStock, products, variants } from './products';
import { isRepeated } from './repeats';
import { type StoredStore, storeOf } from './store';

type Checkout = output<typeof shopCheckoutSchema>;
type Ware = { variantId: string; sku: string; title: string; cartLine: CartLineInput };

const GONE = 'Something in this order is no longer on sale.';

/** Takes what is ordered out of the stock, each variant once, as it is sold now. */
function takeWares(org: Org, { settings }: StoredStore, lines: Checkout['lines']): Ware[] {
  // Lines of one variant are added up first: 2 and 3 become 5, which is refused as a whole when 4
  // are on hand.
  const quantities = new Map<string, number>();
  for (const { variantId, qty } of lines) quantities.set(variantId, qty + (quantities.get(variantId) ?? 0));
  return [...quantities].map(([variantId, qty]) => {
    // An inactive variant or an unpublished product is refused like a missing one.
    const variant = variants(org).need(variantId, GONE, ({ active }) => active);
    const product = products(org).need(variant.productId, GONE, ({ published }) => published);
    const title = variant.title === 'Default' ? product.title : `${product.title}, ${variant.title}`;
    if (qty > variant.onHand) refuse(409, `There are only ${variant.onHand} of “${title}”.`);
    moveStock(org, variantId, -qty);
    // A variant's own tax rate of 0 is kept, as only null or undefined falls back to the store's
    // rate.
    const cartLine = {
      available: true,
      unitMinor: BigInt(variant.priceMinor),
      onHand: BigInt(variant.onHand),
      qty,
      rateBps: variant.taxRateBps ?? settings.tax.defaultTaxRateBps,
    };
    return { variantId, sku: variant.sku, title, cartLine };
  });
}

/** Takes an order and its wares out of the stock, both or neither. A checkout that is sent twice orders once. */
export function placeOrder(org: Org, checkout: Checkout): ShopOrder {
  const { idempotencyKey: id, buyer, policiesAccepted } = checkout;
  // The key of the checkout is the id of the order, so a repeat finds it. This stands before the
  // other checks: a repeat gets its order even if the store has closed since.
  if (isRepeated(org, id, checkout)) return viewOrder(findOrder(org, id));
  const store = currentStore(org) ?? storeOf(org);
  const { priceMode } = store.settings.tax;
  if (!store.published || isSwitchedOff(org, 'shop')) refuse(409, 'This store is closed.');
  if (!policiesAccepted) refuse(400, 'Accept the shipping and return policies to order.');

  // Stock moves after the refusals above, so an order to a closed store takes nothing.
  const wares = takeWares(org, store, checkout.lines);
  const cart = quoteCart({
    lines: wares.map(({ cartLine }) => cartLine),
    priceMode,
    shippingFlatMinor: BigInt(store.settings.shippingFlatMinor),
  });
  const lines = wares.map(({ cartLine, ...ware }) => {
    // The price mode is the one given to the quote, so lines and totals treat tax alike.
    const { merchandiseMinor, taxMinor } = lineAmounts({ ...cartLine, priceMode });
    const totals = { merchandise: String(merchandiseMinor), tax: String(taxMinor) };
    return { ...ware, qty: cartLine.qty, refundedQty: 0, stockShortfall: false, totals };
  });
  // The take rate is copied into the order, so a later change of the constant leaves this order as
  // it is.
  const order = orders(org).put({
    id,
    orderNumber: `SO${1000 + org.nextNumber('shop-order')}`,
    status: 'placed',
    placedAt: now().toISOString(),
    currency: store.currency,
    buyerTotalMinor: String(cart.buyerTotalMinor),
    merchandiseSubtotalMinor: String(cart.merchandiseSubtotalMinor),
    taxTotalMinor: String(cart.taxTotalMinor),
    trackingNote: null,
    buyer,
    lines,
    mail: { paidSent: false, shippedSent: false, refundedSent: false },
    books: {
      shippingLeft: String(cart.shippingMinor),
      merchandiseRefunded: '0',
      takeRate: DEFAULT_TAKE_RATE_BPS,
      feeReversed: '0',
    },
  });
  return viewOrder(order);
}

/** Goes on with an order once the provider has told that the buyer's money is there. */
export function confirmPayment(org: Org, id: string): ShopOrder {
  const order = findOrder(org, id);
  // A second confirmation is refused, so the buyer is not written to twice.
  if (order.status !== 'placed') refuse(409, 'Only an order that waits for its payment can be paid.');
  order.status = 'paid';
  // The result is kept in the order, and the put below stores it together with the status.
  order.mail.paidSent = writeToBuyer(org, order, 'is paid', 'Thank you. We pack it next.');
  return viewOrder(orders(org).put(order));
}
