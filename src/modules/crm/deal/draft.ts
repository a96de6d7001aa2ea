import type { Deal } from '@/shared/crm';
import type { UpdateDeal } from '@/shared/requests';

import { closeDateOrNull } from '../format';
import { dollarsToCents, typedAmount } from '../money';

/** A deal as its form holds it. */
export type Draft = ReturnType<typeof draftOf>;

export const draftOf = (deal: Deal) => ({
  title: deal.title,
  amount: typedAmount(deal.amountCents),
  expectedClose: deal.expectedClose ?? '',
  stageKey: deal.stageKey,
  ownerId: deal.ownerId,
  lostReason: deal.lostReason ?? '',
});

/** The request for the changed fields alone, since a colleague may have changed the rest. */
export function requestOf({ title, amount, expectedClose, lostReason, ...chosen }: Partial<Draft>): UpdateDeal {
  if (title?.trim() === '') throw new Error('Give the deal a name.');
  return {
    ...chosen,
    title: title?.trim(),
    amountCents: amount === undefined ? undefined : dollarsToCents(amount),
    expectedClose: expectedClose === undefined ? undefined : closeDateOrNull(expectedClose),
    lostReason: lostReason === undefined ? undefined : lostReason.trim() || null,
  };
}
