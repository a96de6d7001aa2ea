/*
 * Takes a Marketplace store through its checks, opening, currency, products and payment provider,
 * and ends with who may see it. One server serves the whole file. The first four tests each ask
 * for a business or store of their own on it, and the last one works in the server's own
 * organisation. Calls go through a client, and refusal turns a call that is turned down into its
 * message. Some states are set or looked up directly in the organisation's records.
 */
import { expect, test } from 'vitest';

import { hostnames } from '../admin/organization';
import { addUser } from '../auth/accounts';
import { refusal, signIn } from '../testing/client';
import { newBusiness, newStore, POLICIES } from '../testing/shop';
import { testServer } from '../testing/testServer';

const server = await testServer();

test('a store opens once all of its checks have passed, and stays open as long as it has an address', async () => {
  const { org, client, create, map } = await newBusiness(server, 'JPY');
  expect(await refusal(client.shopCreateProduct({ title: 'Lamp', variants: [{ sku: 'A', priceMinor: '1' }] }))).toBe(
    'This business has no Marketplace store yet.',
  );
  const { id, currency, checks } = await create();
  // A check that has passed becomes an empty list, which flatMap drops, so the names of the open
  // checks remain, in the order in which checksOf gives them.
  expect([currency, Object.entries(checks).flatMap(([check, passed]) => (passed ? [] : check))]).toEqual([
    'JPY',
    ['hostnameVerified', 'hasProduct', 'policies'],
  ]);
  expect(await refusal(create())).toBe('This business already has a Marketplace store.');

  const product = await client.shopCreateProduct({
    title: 'Lamp',
    published: true,
    variants: [{ sku: 'A', priceMinor: '1' }],
  });
  // A blank does not count as a policy, because checksOf trims each one before it compares.
  await client.shopUpdatePolicies({ ...POLICIES, returnPolicy: ' ' });
  // The domain of this address is not the organisation's own, so hostnameOf passes over it. A
  // published product exists by now, which leaves the address and the policies to stop the
  // opening.
  map(id, 'shop.somebody-else.test');
  const isOpen = refusal(client.shopPublishStore());
  expect(await isOpen).toBe('The store can be published once all of its checks have passed.');
  await client.shopUpdatePolicies(POLICIES);
  map(id);
  expect(await client.shopPublishStore()).toMatchObject({ published: true });
  await client.shopDeleteProduct(product.id, product);
  // The checks are worked out afresh and show the missing product, but they hold a store back only
  // at the moment it opens.
  expect((await client.getShop()).store).toMatchObject({ published: true, checks: { hasProduct: false } });
  // Losing the address does close the store. checksOf never changes published, so the false must
  // already be in what currentStore gives.
  hostnames(org).remove(map(id).id);
  expect((await client.getShop()).store).toMatchObject({ published: false, checks: { hostnameVerified: false } });
});

test('a store begun before the profile follows its organisation until it opens', async () => {
  const { org, client, create, map } = await newBusiness(server, 'USD');
  const { id } = await create();
  const profile = { name: 'Fern', locale: 'en', timezone: 'UTC' };
  // Moves the organisation and reads the store afterwards, so each expectation sees what the store
  // has made of the new profile.
  const move = async (country: string, currency: string) => {
    await client.adminUpdateOrganization({ ...profile, country, currency });
    return (await client.getShop()).store;
  };
  const product = await client.shopCreateProduct({
    title: 'Fern',
    published: true,
    variants: [{ sku: 'A', priceMinor: '450' }],
  });
  const price = async () => (await client.shopGetProduct(product.id)).variants[0];
  expect(await move('DE', 'EUR')).toMatchObject({ country: 'DE', currency: 'EUR', checks: { currencyEnabled: true } });
  // Dollars and euros both have two decimals, so 450 stays 450 and only the currency changes.
  expect(await price()).toMatchObject({ priceMinor: '450', priceCurrency: 'EUR' });
  expect(await refusal(client.shopUpdateStore({ country: 'XX' }))).toBe(
    'There is no country “XX”. Write it like DE or Germany.',
  );
  // Austria differs from the organisation's Germany, so located marks the country as the store's
  // own, and the move to Japan below leaves it alone.
  await client.shopUpdateStore({ country: 'AT' });
  expect(await move('JP', 'JPY')).toMatchObject({ country: 'AT', currency: 'JPY' });
  // Yen have no smaller unit: 450 cents are 4.50, which is rounded to 5.
  expect(await price()).toMatchObject({ priceMinor: '5', priceCurrency: 'JPY' });

  await move('DE', 'EUR');
  // The way back gives 450 and not 500, so rounding for yen must not replace the amount that was
  // entered.
  expect(await price()).toMatchObject({ priceMinor: '450', priceCurrency: 'EUR' });
  await move('JP', 'JPY');

  map(id);
  await client.shopUpdatePolicies(POLICIES);
  await client.shopPublishStore();
  // Once open, the store stays with yen. The organisation now uses euros, so currencyEnabled
  // fails, and the store is shown all the same.
  expect(await move('DE', 'EUR')).toMatchObject({ currency: 'JPY', checks: { currencyEnabled: false } });
  // With an order on record, even closing the store does not let its currency move on to euros.
  org.records('shop-order').put({ id: 'sold' });
  expect(await client.shopUnpublishStore()).toMatchObject({ currency: 'JPY' });
});

test('a change of a product leaves what it does not mention', async () => {
  const { client } = await newStore(server);
  const product = await client.shopCreateProduct({
    title: 'Öpal shade, 30 cm',
    variants: [
      { sku: 'S', priceMinor: '5', taxRateBps: 500, onHand: 4, active: false },
      { sku: 'L', title: 'Large', priceMinor: '9' },
    ],
  });
  expect(product).toMatchObject({ slug: 'opal-shade-30-cm', published: false, description: '' });
  const [small, large] = product.variants;
  // Only the small variant is named, and only its SKU and price. Its tax rate, stock and inactive
  // state must survive, and so must the large variant, which is not named at all.
  const changed = await client.shopUpdateProduct(product.id, {
    title: 'Shade',
    variants: [{ id: small?.id, sku: 'S', priceMinor: '6' }],
  });
  expect(changed).toEqual({ ...product, title: 'Shade', variants: [{ ...small, priceMinor: '6' }, large] });
  // Without an id this is a new variant, and its SKU l clashes with L because case makes no
  // difference.
  const twice = client.shopUpdateProduct(product.id, { variants: [{ sku: 'l', priceMinor: '6' }] });
  expect(await refusal(twice)).toBe('Another variant of this product has the same SKU.');
  // Case and the kind of dash vanish in a slug, so this title gives opal-shade-30-cm again. The
  // first product still holds that slug, although its title is now Shade, so the new one gets -2.
  // The SKU S may be used again in another product.
  const elsewhere = client.shopCreateProduct({
    title: 'öpal SHADE – 30 cm',
    variants: [{ sku: 'S', priceMinor: '5' }],
  });
  expect((await elsewhere).slug).toBe('opal-shade-30-cm-2');
  expect((await client.shopListProducts()).products[0]).toEqual(await elsewhere); // What is new stands at the top.
  expect(await client.shopSetVariantStock(large?.id ?? '', 12)).toEqual({ onHand: '12' });
});

test('checkout uses only a provider that knows the keys, and no secret is seen twice', async () => {
  const { org, client, domain } = await newStore(server);
  const keys = { provider: 'razorpay', keyId: 'demo_1', keySecret: 'hush-hush' } as const;
  // Keys that the provider does not accept are an answer, authFailed, and not a refusal. They also
  // leave nothing connected, as the next call shows.
  expect(await client.shopConnectGateway({ ...keys, keyId: 'live_1' })).toEqual({ authFailed: true });
  expect(await refusal(client.shopChooseCheckoutProvider({ provider: 'razorpay' }))).toBe(
    'Connect Razorpay before checkout uses it.',
  );
  const { webhookSecret } = await client.shopConnectGateway(keys);
  expect(webhookSecret).toBeTruthy();
  expect(await client.shopConnectGateway({ ...keys, keyId: 'live_1' })).toEqual({ authFailed: true });
  const again = await client.shopConnectGateway(keys);
  // Connecting again gives a new webhook secret, so the one handed out before must not come back.
  expect(again).toEqual({ authFailed: false, webhookSecret: expect.not.stringMatching(webhookSecret ?? '') });
  const gateway = await client.shopChooseCheckoutProvider({ provider: 'razorpay' });
  // The whole answer is compared, so a secret that slipped into it would fail here. secretSet is
  // all it tells of one.
  expect(gateway).toEqual({
    checkoutProvider: 'razorpay',
    providers: [
      {
        provider: 'razorpay',
        status: 'connected',
        secretSet: true,
        keyId: 'demo_1',
        webhookUrl: `https://shop.${domain}/webhooks/razorpay`,
      },
      {
        provider: 'paypal',
        status: 'not_connected',
        secretSet: false,
        webhookUrl: `https://shop.${domain}/webhooks/paypal`,
      },
    ],
  });
  // The stored records must not hold the key's secret in readable form either.
  expect(JSON.stringify(org.records('shop-gateway').all())).not.toContain('hush');
});

test('who runs no store sees none of it, but administrators see what it costs', async () => {
  const theo = await signIn(server, 'theo@wickford.test');
  addUser(server.store, server.org, { email: 'ben@wickford.test', roles: ['admin'] }, 'a password');
  const ben = await signIn(server, 'ben@wickford.test', 'a password');
  const closed = 'You are not assigned to Marketplace. An admin assigns people in Admin → Organization.';
  expect([await refusal(theo.getShop()), await refusal(theo.shopFeesSummary())]).toEqual([closed, closed]);
  // The role of admin opens the fees but not the orders. For a call that goes through, refusal
  // gives the word accepted.
  expect([await refusal(ben.shopOrders()), await refusal(ben.shopFeesSummary())]).toEqual([closed, 'accepted']);
});
