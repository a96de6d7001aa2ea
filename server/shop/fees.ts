import {
  currencyExponent,
  DEFAULT_TAKE_RATE_BPS,
  platformFeeMinor,
  REFUNDABLE_STATUSES,
  type ShopFeesSummary,
} from '@/shared';

import type { Org } from '../core/store';
import { orders } from './orders';

/** What the platform has charged on the paid orders, in each currency, and what of it went back with refunds. */
export function summariseFees(org: Org): ShopFeesSummary {
  const totals = new Map<string, { accrued: bigint; reversed: bigint; paidOrderCount: number }>();
  const among = { status: [...REFUNDABLE_STATUSES, 'refunded' as const] };
  const without = ['buyer', 'lines', 'mail', 'trackingNote'] as const;
  for (const { currency, merchandiseSubtotalMinor, books } of orders(org).where({}, { among, without })) {
    const before = totals.get(currency) ?? { accrued: 0n, reversed: 0n, paidOrderCount: 0 };
    totals.set(currency, {
      accrued: before.accrued + platformFeeMinor(BigInt(merchandiseSubtotalMinor), books.takeRate),
      reversed: before.reversed + BigInt(books.feeReversed),
      paidOrderCount: before.paidOrderCount + 1,
    });
  }
  return {
    effectiveTakeRateBps: DEFAULT_TAKE_RATE_BPS,
    source: 'platform rate',
    note: 'Charged on the merchandise of paid orders, and given back in part with each refund. Separate from the seat subscription and never charged to a card.',
    byCurrency: [...totals].map(([currency, { accrued, reversed, paidOrderCount }]) => ({
      currency,
      exponent: currencyExponent(currency),
      accruedMinor: String(accrued),
      reversedMinor: String(reversed),
      netMinor: String(accrued - reversed),
      paidOrderCount,
    })),
  };
}
