import { randomUUID } from 'node:crypto';

import { shopCheckoutSchema, type UpdateShopTax } from '@/shared';

import { changeOrganization, domains, hostnames } from '../admin/organization';
import { addUser } from '../auth/accounts';
import { modulePeople } from '../core/access';
import { accept } from '../core/rules';
import { confirmPayment, placeOrder } from '../shop/checkout';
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

/** Somebody in an organisation of their own, which has no store yet. */
export async function newBusiness(server: TestServer, currency = 'GBP') {
  const org = server.store.org(randomUUID());
  const email = `owner@${org.id}.test`;
  const { id } = addUser(server.store, org, { email, roles: ['owner'] }, 'a password');
  modulePeople(org).put({ id: 'shop', userIds: [id] });
  changeOrganization(org, { currency });
  domains(org).put({ id: randomUUID(), domain: `${org.id}.test`, verified: true, isPrimary: true });
  const client = await signIn(server, email, 'a password');
  const create = () =>
    client.shopCreateStore({ legalName: 'Fern Ltd', displayName: 'Fern', supportEmail: email, country: 'gb' });
  const map = (resourceId: string, hostname = `shop.${org.id}.test`) =>
    hostnames(org).put({
      id: hostname,
      hostname,
      moduleKey: 'shop',
      resourceId,
      dnsVerified: true,
      certStatus: 'active',
      cnameTarget: '',
    });
  return { org, client, create, map };
}

/** An open store that sells one thing. */
export async function newStore(
  server: TestServer,
  { currency = 'GBP', tax = NO_TAX, priceMinor = '1000', onHand = 10, shipping = '0' } = {},
) {
  const { org, client, create, map } = await newBusiness(server, currency);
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
  return { org, client, product, variantId, checkout, order, sell, onShelf };
}

export const refund = (lines: { variantId: string; qty: number }[], about = {}) => ({
  idempotencyKey: randomUUID(),
  lines,
  refundShipping: false,
  restock: false,
  ...about,
});
