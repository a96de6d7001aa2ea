import { expect, test } from 'vitest';

import { requestOf, taxesOf } from './taxes';

const stored = { priceMode: 'inclusive', defaultTaxRateBps: 250, gstin: null, taxLabel: 'VAT' } as const;

test.each([
  [{}, stored],
  [{ rate: '' }, { ...stored, defaultTaxRateBps: 0 }],
  [{ rate: '0.125' }, { ...stored, defaultTaxRateBps: 13 }],
  [{ gstin: ' 33abcde1234f1z5' }, { ...stored, gstin: '33ABCDE1234F1Z5' }],
  [{ label: ' ' }, null],
  [{ rate: '100.01' }, null],
  [{ gstin: '33' }, null],
])('tax settings with %o are sent as %o', (typed, request) =>
  expect(requestOf({ ...taxesOf(stored), ...typed })).toEqual(request),
);
