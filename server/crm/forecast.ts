import type { output } from 'zod';

import type { ForecastSummary, setQuotaSchema } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';
import { dealsClosingIn } from './deals';

/** The quota of a month, which is its id. */
type Quota = { id: string; amountCents: number; currency: string };
const quotas = (org: Org) => org.records<Quota>('crm-quota');

const sum = (deals: { amountCents: number }[]) => deals.reduce((total, { amountCents }) => total + amountCents, 0);

/** The deals that close in a month. A forecast counts in the currency of its quota and leaves out deals in others. */
export function getForecast(org: Org, period: string): ForecastSummary {
  const { amountCents: quotaCents = 0, currency = 'USD' } = quotas(org).find(period) ?? {};
  const all = dealsClosingIn(org, period);
  const deals = all
    .filter((deal) => deal.currency === currency)
    .sort((a, b) => (a.expectedClose ?? '').localeCompare(b.expectedClose ?? ''))
    .map((deal) => ({ ...deal, weightedCents: Math.round((deal.amountCents * deal.probability) / 100) }));
  const open = deals.filter(({ outcome }) => outcome === 'open');
  const atLeast = (probability: number) => sum(open.filter((deal) => deal.probability >= probability));
  return {
    quotaCents,
    closedCents: sum(deals.filter(({ outcome }) => outcome === 'won')),
    commitCents: atLeast(90),
    bestCaseCents: atLeast(70),
    pipelineCents: sum(open),
    currency,
    hasOtherCurrencies: deals.length < all.length,
    deals,
  };
}

export function setQuota(org: Org, input: output<typeof setQuotaSchema>) {
  const { period, ...quota } = onNewest(quotas(org).find(input.period) ?? {}, input);
  quotas(org).put({ ...quota, id: period });
  return getForecast(org, period);
}
