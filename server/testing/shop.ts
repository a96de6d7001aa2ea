import { randomUUID } from 'node:crypto';

import { shopCheckoutSchema, type UpdateShopTax } from '@/shared';

import { hostnames } from '../admin/organization';
import { accept } from '../core/rules';
import { PASSWORD } from '../demo';
import { confirmPayment, placeOrder } from '../shop/checkout';
import { foundBusiness } from './business';
import { signIn } from './client';
import type { TestServer } from './server';

export const POLICIES = { shippingPolicy: 'By post.', returnPolicy: 'Within a month.' };
export const NO_TAX: UpdateShopTax = { priceMode: 'exclusive', defaultTaxRateBps: 0, gstin: null, taxLabel: 'Tax' };
const BUYER = {
  name: 'Ada <b>Byron</b>',
  email: 'ada@post.test',
  phone: '1',
  address: { line1: '1 Mill Lane', city: 'Ludlow', region: 'Shropshire', postalCode: 'SY8', country: 'GB' },
};

/** A client for such a business, and what others do for it. */
export async function newBusiness(server: TestServer, currency = 'GBP') {
  const { org, email, domain } = foundBusiness(server, currency);
  const client = await signIn(server, email, PASSWORD);
  const create = () =>
    client.shopCreateStore({ legalName: 'Fern Ltd', displayName: 'Fern', supportEmail: email, country: 'gb' });
  const map = (resourceId: string, hostname = `shop.${domain}`) =>
    hostnames(org).put({
      id: hostname,
      hostname,
      moduleKey: 'shop',
      resourceId,
      dnsVerified: true,
      certStatus: 'active',
      cnameTarget: '',
    });
  return { org, client, domain, create, map };
}

/** An open store that sells one thing. */
export async function newStore(
  server: TestServer,
  { currency = 'GBP', tax = NO_TAX, priceMinor = '1000', onHand = 10, shipping = '0' } = {},
) {
  const { org, client, domain, create, map } = await newBusiness(server, currency);
  map((await create()).id);
  await client.shopUpdatePolicies(POLICIES);
  await client.shopUpdateTax(tax);
  await client.shopUpdateStore({ shippingFlatMinor: shipping });
  const product = await client.shopCreateProduct({
    title: 'Lamp',
    published: true,
    variants: [{ sku: 'LAMP', priceMinor, onHand }],
  });
  await client.shopPublishStore();
  const variantId = product.variants[0]?.id ?? '';
  const checkout = (qty = 1, idempotencyKey: string = randomUUID()) =>
    accept(shopCheckoutSchema, {
      idempotencyKey,
      policiesAccepted: true,
      lines: [{ variantId, qty }],
      buyer: BUYER,
    });
  const order = (qty = 1) => server.store.transaction(() => placeOrder(org, checkout(qty)));
  const sell = (qty = 1) => server.store.transaction(() => confirmPayment(org, placeOrder(org, checkout(qty)).id));
  const onShelf = async () => Number((await client.shopGetProduct(product.id)).variants[0]?.onHand);
  return { org, client, domain, product, variantId, checkout, order, sell, onShelf };
}

export const refund = (lines: { variantId: string; qty: number }[], about = {}) => ({
  idempotencyKey: randomUUID(),
  lines,
  refundShipping: false,
  restock: false,
  ...about,
});
