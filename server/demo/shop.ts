import { randomUUID } from 'node:crypto';

import {
  addCustomHostnameSchema,
  createShopProductSchema,
  createShopStoreSchema,
  putShopGatewaySchema,
  type SessionUser,
  type ShopOrder,
  type ShopVariant,
  shopCheckoutSchema,
} from '@/shared';

import { addHostname, verifyHostname } from '../admin/hostnames';
import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { publishDomain } from '../dns/records';
import { confirmPayment, placeOrder } from '../shop/checkout';
import { chooseCheckoutProvider, connectGateway } from '../shop/gateway';
import { changeOrder, findOrder, orders, redactBuyer } from '../shop/orders';
import { createProduct } from '../shop/products';
import { refundOrder } from '../shop/refunds';
import { changeSettings, storeOf } from '../shop/store';
import { createStore, publishStore, updateStore } from '../shop/storefront';
import { hoursAgo } from './ago';
import { POLICIES, PRODUCTS, STORE } from './wares';

type Step = (org: Org, order: ShopOrder) => unknown;

const paid: Step = (org, { id }) => confirmPayment(org, id);
const packed: Step = (org, { id }) => changeOrder(org, id, { status: 'packed' });
const delivered: Step = (org, { id }) => changeOrder(org, id, { status: 'delivered' });
const cancelled: Step = (org, { id }) => changeOrder(org, id, { status: 'cancelled' });
const forgotten: Step = (org, { id }) => redactBuyer(org, id);
const shipped =
  (parcel: string): Step =>
  (org, { id }) =>
    changeOrder(org, id, { status: 'shipped', trackingNote: `Harbour Couriers, parcel ${parcel}` });

const refund =
  (qty: (line: ShopOrder['lines'][number]) => number, refundShipping: boolean): Step =>
  (org, { id, lines }) => {
    const units = lines.map((line) => ({ variantId: line.variantId, qty: qty(line) }));
    refundOrder(org, id, { idempotencyKey: randomUUID(), lines: units, refundShipping, restock: refundShipping });
  };
const oneRefunded = refund(() => 1, false);
const allRefunded = refund(({ qty }) => qty, true);

/** Corrects the stock: something fell off the shelf after it was sold. */
const short: Step = (org, { id }) => {
  const order = findOrder(org, id);
  orders(org).put({ ...order, lines: order.lines.map((line) => ({ ...line, stockShortfall: true })) });
};

type Sale = {
  hoursAgo: number;
  buyer: [name: string, email: string, phone: string];
  address: [line1: string, city: string, region: string, postalCode: string];
  /** How many, by the SKU. */
  wares: Record<string, number>;
  /** What has happened since, a day apart. */
  steps: Step[];
};

const SALES: Sale[] = [
  {
    hoursAgo: 811,
    buyer: ['Priya Raman', 'priya.raman@post.test', '+44 7700 900 274'],
    address: ['8 Tallow Lane', 'London', 'Greater London', 'E2 7QD'],
    wares: { 'MEADOW-OAK': 1 },
    steps: [paid, packed, shipped('HC 4471 0198'), delivered, forgotten],
  },
  {
    hoursAgo: 602,
    buyer: ['Ines Carvalho', 'ines.carvalho@post.test', '+44 7700 900 611'],
    address: ['Flat 3, 19 Orchard Row', 'Bristol', 'Avon', 'BS6 5TL'],
    wares: { 'HAR-SLATE': 1, 'SHADE-OPAL': 1 },
    steps: [paid, packed, shipped('HC 4471 0377'), allRefunded],
  },
  {
    hoursAgo: 409,
    buyer: ['Franziska Berger', 'f.berger@post.test', '+44 7700 900 183'],
    address: ['2 Weir Cottages', 'Hebden Bridge', 'West Yorkshire', 'HX7 8AH'],
    wares: { 'HAR-BRASS': 2 },
    steps: [paid, packed, shipped('HC 4471 0526'), delivered],
  },
  {
    hoursAgo: 318,
    buyer: ['Callum Reid', 'callum.reid@post.test', '+44 7700 900 845'],
    address: ['61 Ferry Road', 'Edinburgh', 'Midlothian', 'EH6 4AF'],
    wares: { 'PIER-WALL': 1 },
    steps: [cancelled],
  },
  {
    hoursAgo: 125,
    buyer: ['Wen Li', 'wen.li@post.test', '+44 7700 900 032'],
    address: ['14 Station Parade', 'Leeds', 'West Yorkshire', 'LS1 4DY'],
    wares: { 'PIER-WALL': 3, 'SHADE-OPAL': 2 },
    steps: [paid, packed, shipped('HC 4471 0803'), oneRefunded],
  },
  {
    hoursAgo: 53,
    buyer: ['Harriet Boateng', 'harriet@lighthouse.invalid', '+44 7700 900 559'],
    address: ['The Old Lighthouse', 'Tobermory', 'Isle of Mull', 'PA75 6QB'],
    wares: { 'MEADOW-OAK': 2 },
    steps: [paid, packed],
  },
  {
    hoursAgo: 29,
    buyer: ['Tomasz Nowak', 'tomasz.nowak@post.test', '+44 7700 900 420'],
    address: ['5 Quarry Hill', 'Sheffield', 'South Yorkshire', 'S10 2BA'],
    wares: { 'SHADE-OPAL': 2 },
    steps: [paid, short],
  },
  {
    hoursAgo: 7,
    buyer: ['Agnes Whitlock', 'agnes.whitlock@post.test', '+44 7700 900 967'],
    address: ['Rose Cottage, Mill Lane', 'Ludlow', 'Shropshire', 'SY8 1EG'],
    wares: { 'HAR-BRASS': 1, 'MEADOW-OAK': 1 },
    steps: [paid],
  },
  {
    hoursAgo: 2,
    buyer: ['Joel Amsel', 'joel.amsel@post.test', '+44 7700 900 308'],
    address: ['77 Canal Street', 'Manchester', 'Greater Manchester', 'M1 3WB'],
    wares: { 'HAR-SLATE': 1 },
    steps: [],
  },
];

function openStore(store: Store, org: Org, owner: SessionUser) {
  createStore(org, accept(createShopStoreSchema, STORE));
  updateStore(org, { shippingFlatMinor: '650' });
  const tax = { priceMode: 'inclusive', defaultTaxRateBps: 2000, gstin: null, taxLabel: 'VAT' } as const;
  changeSettings(org, { policies: POLICIES, tax });
  const oldestFirst = [...PRODUCTS].reverse();
  const wares = oldestFirst.flatMap((product) => createProduct(org, accept(createShopProductSchema, product)).variants);
  const keys = { provider: 'paypal', keyId: 'demo-wickford', keySecret: randomUUID(), mode: 'live', webhookId: 'WH-1' };
  connectGateway(org, accept(putShopGatewaySchema, keys));
  chooseCheckoutProvider(org, 'paypal');
  const address = { hostname: 'store.wickford.test', moduleKey: 'shop', resourceId: storeOf(org).id };
  const { id, hostname } = addHostname(store, org, owner, accept(addCustomHostnameSchema, address));
  publishDomain(store, hostname);
  at(hoursAgo(1), () => verifyHostname(store, org, owner, id));
  publishStore(org, true, {});
  return wares;
}

function sell(org: Org, wares: ShopVariant[], { hoursAgo: ordered, buyer, address, wares: wanted, steps }: Sale) {
  const [name, email, phone] = buyer;
  const [line1, city, region, postalCode] = address;
  const daysLater = (days: number) => hoursAgo(ordered - 22 * days);
  const checkout = accept(shopCheckoutSchema, {
    idempotencyKey: randomUUID(),
    policiesAccepted: true,
    lines: wares.filter(({ sku }) => wanted[sku]).map(({ id, sku }) => ({ variantId: id, qty: wanted[sku] })),
    buyer: { name, email, phone, address: { line1, city, region, postalCode, country: 'GB' } },
  });
  const order = at(daysLater(0), () => placeOrder(org, checkout));
  for (const [index, step] of steps.entries()) at(daysLater(index + 0.1), () => step(org, order));
}

/** Wickford's store has been open for a while, and an order stands at every step. */
export function fillShop(store: Store, org: Org, owner: SessionUser) {
  const wares = openStore(store, org, owner);
  for (const sale of SALES) sell(org, wares, sale);
}
