import type { Deal } from '@/shared/crm';

import { daysSince, holds, isStalled } from '../format';
import { primaryMoney } from '../money';

const sum = (deals: Deal[], part: (deal: Deal) => number) => deals.reduce((total, deal) => total + part(deal), 0);

/** How the whole pipeline stands. Sums are of the open deals in the currency in which most of their money stands. */
export function figuresOf(deals: Deal[], now?: number) {
  const open = deals.filter(({ outcome }) => outcome === 'open');
  const { cents, currency, extra } = primaryMoney(open);
  const counted = open.filter((deal) => (deal.currency || 'USD') === currency);
  const recent = counted.filter(({ createdAt }) => daysSince(createdAt, now) < 7);
  const stalled = open.filter((deal) => isStalled(deal, now));
  const decided = deals.filter(({ outcome, updatedAt }) => outcome !== 'open' && daysSince(updatedAt, now) <= 90);
  const won = decided.filter(({ outcome }) => outcome === 'won').length;
  return {
    open: open.length,
    openCents: cents,
    currency,
    hasOtherCurrencies: extra,
    weightedCents: sum(counted, ({ amountCents, probability }) => Math.round((amountCents * probability) / 100)),
    addedCents: sum(recent, ({ amountCents }) => amountCents),
    stalled: stalled.length,
    stalledMoney: primaryMoney(stalled),
    decided: decided.length,
    won,
    winRate: decided.length > 0 ? Math.round((100 * won) / decided.length) : null,
  };
}

/** Which deals are shown. "all" stands for every stage and every owner. */
export type Filter = { stage: string; owner: string; search: string };
export const EVERYTHING: Filter = { stage: 'all', owner: 'all', search: '' };

export const isShown = (deal: Deal, { stage, owner, search }: Filter) =>
  (stage === 'all' || stage === deal.stageKey) &&
  (owner === 'all' || owner === deal.ownerId) &&
  holds(search, [deal.title, deal.accountName, deal.contactName, deal.ownerName, deal.stageLabel]);
