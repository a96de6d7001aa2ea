/*
 * Checks how a provider's state reads, which typed keys make a request, and which webhook address
 * is offered.
 */
import { expect, test } from 'vitest';

import type { ShopGateway } from '@/shared/shop';

import { connectionLine, NO_KEYS, requestOf, webhookOf } from './providers';

const row = { provider: 'razorpay', status: 'failed', secretSet: false } as const;

// A row that is not connected reads as pending as soon as a secret is set, even with the status
// failed.
test.each([
  [undefined, 'Not connected'],
  [row, 'Not connected'],
  [{ ...row, secretSet: true }, 'Pending'],
  [{ ...row, secretSet: true, status: 'connected', keyId: 'key_1' }, 'Connected · key_1'],
])('a provider with %o reads %s', (state, line) => expect(connectionLine(state)).toBe(line));

/**
 * A secret of one blank counts as typed and is sent as it is, while the key ID is trimmed.
 */
const keys = { ...NO_KEYS, keyId: ' key_1 ', keySecret: ' ' };

test.each([
  ['razorpay', {}, { provider: 'razorpay', keyId: 'key_1', keySecret: ' ' }],
  ['razorpay', { keyId: ' ' }, null],
  ['razorpay', { keySecret: '' }, null],
  ['paypal', {}, null],
  [
    'paypal',
    { webhookId: ' W1 ' },
    { provider: 'paypal', keyId: 'key_1', keySecret: ' ', mode: 'sandbox', webhookId: 'W1' },
  ],
] as const)('%s gets keys with %o as %o', (provider, typed, request) =>
  expect(requestOf(provider, { ...keys, ...typed })).toEqual(request),
);

test('the address for payments is that of the provider, else any', () => {
  const gateway = (...urls: (string | null)[]): ShopGateway => ({
    providers: [
      { ...row, webhookUrl: urls[0] },
      { ...row, provider: 'paypal', webhookUrl: urls[1] },
    ],
  });
  expect(webhookOf(gateway('a', 'b'), 'paypal')).toBe('b');
  // PayPal's own address is null, so the search goes on to Razorpay's.
  expect(webhookOf(gateway('a', null), 'paypal')).toBe('a');
  expect(webhookOf(gateway(null, null), 'paypal')).toBeUndefined();
});
