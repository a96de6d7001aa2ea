import { expect, test } from 'vitest';

import { saveCampaignSchema } from './marketing.rules';
import { relayPromotionHit } from './relay';
import { createRelayWebhookSchema, saveRelayTemplateSchema } from './relay.rules';
import { centsToUsd, isPlatformSendingDomain, maskEmail, overageCents, periodKey } from './sending';

test.each([
  [10_000, 50, 0],
  [10_001, 50, 50],
  [11_000, 50, 50],
  [11_001, 50, 100],
  [99_999, 0, 0],
])('%i e-mails of 10000 at %i cents a thousand cost %i more', (sent, price, cents) =>
  expect(overageCents(sent, 10_000, price)).toBe(cents),
);

test.each([
  ['Lamps 100%off', '', '100%off'],
  ['Now 20', '% OFF', '20\n% OFF'],
  ['Newsletter', 'Your Coupon', 'Coupon'],
  ['1000% off', 'discounts, promo  code', null],
  ['Shop', 'now', null],
])('"%s" over "%s" advertises with %o', (subject, body, hit) => expect(relayPromotionHit(subject, body)).toBe(hit));

test.each([
  [' Quorvane.TEST. ', true],
  ['mail.quorvane.test', true],
  ['notquorvane.test', false],
])('the platform sends from "%s": %s', (domain, own) => expect(isPlatformSendingDomain(domain)).toBe(own));

test.each([
  ['nora@wickford.test', 'n•••@wickford.test'],
  ['nora@wickford.test@elsewhere', 'n•••@wickford.test'],
  ['@wickford.test', '•••'],
  ['nora', '•••'],
])('%s is shown as %s', (address, masked) => expect(maskEmail(address)).toBe(masked));

test('a month is that of UTC, and cents keep their sign', () => {
  expect(periodKey(new Date('2025-12-31T23:30:00-01:00'))).toBe('2026-01');
  expect([123_456, -5].map(centsToUsd)).toEqual(['$1234.56', '-$0.05']);
});

test.each([saveRelayTemplateSchema, saveCampaignSchema])('a sender is a name, never an address', (rule) => {
  const message = { name: 'Receipt', subject: 'Your lamp' };
  expect(rule.parse({ ...message, fromLocal: ' Lamps ' }).fromLocal).toBe('lamps');
  expect(rule.safeParse({ ...message, fromLocal: 'eve@elsewhere.test, lamps' }).success).toBe(false);
});

test.each([
  ['<A HREF="https://a.test">Lamp</A>', 'Use at most 500 links'],
  ['{{name}}', 'Use at most 500 places such as {{name}}'],
])('a letter holds 500 times %s, and not once more', (piece, refusal) => {
  const check = (times: number) =>
    saveCampaignSchema.safeParse({ name: 'News', subject: 'News', html: piece.repeat(times) }).error?.issues;
  expect(check(500)).toBeUndefined();
  expect(check(501)).toMatchObject([{ message: refusal }]);
});

test.each([
  [' https://example.com/hook ', true],
  ['javascript:alert(1)', false],
])('a webhook at "%s" passes: %s', (url, passes) =>
  expect(createRelayWebhookSchema.safeParse({ url }).success).toBe(passes),
);
