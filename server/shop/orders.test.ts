import { expect, test } from 'vitest';

import { goingOnFrom } from '@/api/goesOnFrom';
import { refundedOf } from '@/shared/shop';

import type { Org } from '../core/store';
import type { OutgoingMail } from '../outbox/outbox';
import { refusal } from '../testing/client';
import { NO_TAX, newStore, refund } from '../testing/shop';
import { testServer } from '../testing/testServer';
import { confirmPayment, placeOrder } from './checkout';

const server = await testServer();

const lettersOf = (org: Org) => org.records<OutgoingMail>('outgoing').all();

test.each([
  ['GBP', 'inclusive', 1999, '1001', '333', 2],
  ['JPY', 'exclusive', 1000, '1505', '0', 0],
  ['KWD', 'inclusive', 1333, '99999999999999999999', '1', 3],
] as const)(
  'in %s, what is refunded piece by piece adds up to what was paid, and the fee goes back with it',
  async (currency, priceMode, defaultTaxRateBps, priceMinor, shipping, exponent) => {
    const tax = { ...NO_TAX, priceMode, defaultTaxRateBps };
    const { org, client, variantId, sell } = await newStore(server, { currency, tax, priceMinor, shipping });
    const { id, buyerTotalMinor, merchandiseSubtotalMinor, taxTotalMinor } = sell(3);
    const parts = [merchandiseSubtotalMinor, taxTotalMinor, shipping].map(BigInt);
    expect(parts.reduce((sum, part) => sum + part)).toBe(BigInt(buyerTotalMinor));

    for (const _ of [1, 2, 3]) await client.shopRefundOrder(id, refund([{ variantId, qty: 1 }]));
    if (shipping !== '0') await client.shopRefundOrder(id, refund([], { refundShipping: true }));
    const { order, placedAt } = await client.shopOrder(id);
    expect(order).toMatchObject({ status: 'refunded', mail: { refundedSent: true } });
    expect(placedAt).toMatch(/^\w+day, \d+ \w+ \d{4}, \d\d:\d\d · UTC$/);

    const letters = lettersOf(org);
    const inPart = letters.filter(({ subject }) => subject.endsWith('is refunded in part'));
    expect([inPart.length, letters.at(-1)?.subject]).toEqual([
      letters.length - 2,
      expect.stringMatching(/ is refunded$/),
    ]);
    expect(letters[0]?.body).toContain('Ada &lt;b&gt;Byron');
    const amounts = letters.flatMap(({ body }) => new RegExp(`([\\d.]+) ${currency}`).exec(body)?.[1] ?? []);
    const digits = amounts.map((amount) => amount.split('.')[1]?.length ?? 0);
    expect(new Set(digits)).toEqual(new Set([exponent]));
    expect(amounts.reduce((sum, amount) => sum + BigInt(amount.replace('.', '')), 0n)).toBe(BigInt(buyerTotalMinor));
    const [fees] = (await client.shopFeesSummary()).byCurrency;
    expect(fees).toMatchObject({ currency, exponent, netMinor: '0', paidOrderCount: 1 });
    expect(fees?.accruedMinor).toBe(fees?.reversedMinor);
  },
);

test('an order moves one step at a time, and leaves only with a note', async () => {
  const { org, client, sell, order, onShelf } = await newStore(server);
  const { id } = sell();
  const move = (status: 'packed' | 'shipped' | 'delivered' | 'cancelled', trackingNote?: string) =>
    client.shopPatchOrder(id, { status, trackingNote });
  for (const skipped of ['shipped', 'delivered'] as const)
    expect(await refusal(move(skipped, 'x'))).toBe('This order is paid by now.');
  expect(await refusal(move('cancelled'))).toBe('This order is paid by now. Refund it instead.');
  await move('packed');
  expect(await refusal(move('shipped', '  '))).toBe('Write a tracking note before you ship the order.');
  expect((await move('shipped', ' Parcel 7 ')).order).toMatchObject({
    trackingNote: 'Parcel 7',
    mail: { shippedSent: true },
  });
  await client.shopPatchOrder(id, { trackingNote: 'Parcel 8' });
  expect((await move('delivered')).order.status).toBe('delivered');
  await client.shopPatchOrder(id, { trackingNote: 'Signed for by a neighbour' });
  expect(lettersOf(org).map(({ subject, body }) => [subject.slice(18), /Parcel \d/.exec(body)?.[0]])).toEqual([
    ['is paid', undefined],
    ['is on its way', 'Parcel 7'],
    ['has a new tracking note', 'Parcel 8'],
  ]);

  const unpaid = order(4);
  expect(await onShelf()).toBe(5);
  const refused = client.shopRefundOrder(unpaid.id, refund([], { refundShipping: true }));
  expect(await refusal(refused)).toBe('Only an order that is paid can be refunded.');
  await client.shopPatchOrder(unpaid.id, { status: 'cancelled' });
  expect(await onShelf()).toBe(9);
  expect((await client.shopOrders()).orders.map(({ status }) => status)).toEqual(['cancelled', 'delivered']);
});

test('a parcel leaves and money goes back as the person has seen the order', async () => {
  const { client, variantId, sell, onShelf } = await newStore(server);
  const sold = sell(2);
  const one = refund([{ variantId, qty: 1 }], { restock: true });
  await client.shopPatchOrder(sold.id, { status: 'packed' });
  expect(await refusal(client.shopRefundOrder(sold.id, goingOnFrom({ status: sold.status }, { ...one })))).toBe(
    'This order is packed by now. Look at it again, then refund.',
  );
  expect(await onShelf()).toBe(8);
  await client.shopRefundOrder(sold.id, one);
  const parcel = { status: 'shipped', trackingNote: 'Parcel 7' } as const;
  const ship = client.shopPatchOrder(sold.id, goingOnFrom({ refunded: refundedOf(sold.lines) }, parcel));
  expect(await refusal(ship)).toBe('Something of this order has been refunded meanwhile.');
});

test('a product is offered as the person has seen it', async () => {
  const { client, product } = await newStore(server);
  const { id, title, variants } = product;
  const offer = { title, published: false, variants: variants.map(({ onHand, priceCurrency, ...one }) => one) };
  await client.shopUpdateProduct(id, offer);
  await client.shopUpdateProduct(id, { variants: offer.variants.map((one) => ({ ...one, priceMinor: '1' })) });
  const publish = client.shopUpdateProduct(id, goingOnFrom(offer, { ...offer, published: true }));
  expect(await refusal(publish)).toContain('meanwhile');
});

test('a refund that is sent twice happens once, and never more goes back than was paid', async () => {
  const { client, variantId, sell, onShelf } = await newStore(server);
  const { id } = sell(3);
  const first = refund([{ variantId, qty: 2 }], { restock: true });
  const send = (request: typeof first) => client.shopRefundOrder(id, request);
  const refunded = await send(first);
  expect(await send(first)).toEqual(refunded);
  expect([refunded.order.lines[0]?.refundedQty, await onShelf()]).toEqual([2, 9]);

  expect(await refusal(send({ ...first, lines: [{ variantId, qty: 1 }] }))).toBe(
    'This key belongs to another request.',
  );
  const one = { variantId, qty: 1 };
  expect(await refusal(send(refund([one, one], { restock: true })))).toBe('Of LAMP, 0 can still be refunded.');
  expect(await refusal(send(refund([one], { refundShipping: true })))).toBe('No shipping charge is left to refund.');
  expect(await onShelf()).toBe(9);
  const seen = (refunded: number[]) => send(goingOnFrom({ refunded }, refund([one])));
  expect(await refusal(seen([0]))).toContain('Something has been refunded meanwhile.');
  expect((await seen([2])).order.status).toBe('refunded');
});

test('the last lamp is sold once, and a checkout that is sent twice orders once', async () => {
  const { org, client, product, checkout, order, onShelf } = await newStore(server, { onHand: 3 });
  const request = checkout(2);
  const buy = () => server.store.transaction(() => placeOrder(org, request));
  expect(buy()).toEqual(buy());
  expect(() => order(2)).toThrow('There are only 1 of “Lamp”.');
  expect(await onShelf()).toBe(1);

  await client.shopUpdateProduct(product.id, { published: false });
  expect(() => order()).toThrow('Something in this order is no longer on sale.');
  await client.shopUnpublishStore();
  expect(() => order()).toThrow('This store is closed.');
  expect((await client.shopOrders()).orders).toHaveLength(1);
});

test('a buyer who is forgotten is nowhere in the order, and hears of it no more', async () => {
  const { client, sell } = await newStore(server);
  const { id } = sell();
  await client.shopRedactBuyer(id);
  await client.shopPatchOrder(id, { status: 'packed' });
  const { order } = await client.shopPatchOrder(id, { status: 'shipped', trackingNote: 'Parcel 7' });
  expect(order).toMatchObject({ buyer: null, mail: { paidSent: true, shippedSent: false } });
  expect(JSON.stringify(order)).not.toContain('Ludlow');
});

test('no order claims that its buyer was written to at an address that does not exist', async () => {
  const { org, domain, checkout } = await newStore(server);
  const { buyer, ...about } = checkout();
  const { mail } = server.store.transaction(() => {
    const { id } = placeOrder(org, { ...about, buyer: { ...buyer, email: `nobody@${domain}` } });
    return confirmPayment(org, id);
  });
  expect(mail?.paidSent).toBe(false);
});
