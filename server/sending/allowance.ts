/*
 * Tells how much mail of a product an organisation may send this month and has sent, and keeps its
 * choice of tier. Choices are one record per product, usage one per product and month, so a new
 * month needs no job to reset anything. countEmails adds without looking at the limit; comparing
 * the figures of allowanceOf is left to the caller.
 */
import {
  centsToUsd,
  currencyExponent,
  DEFAULT_OVERAGE_CENTS_PER_THOUSAND,
  type EmailProduct,
  overageCents,
  periodKey,
  type RelayTier,
  type SendAllowance,
} from '@/shared';

import { billedCurrency, convertUsd } from '../admin/bookRates';
import { organizationOf } from '../admin/organization';
import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

/** What the platform offers for a month, the smallest first. Organisations begin with that one. */
const TIERS = {
  relay: [
    { tierKey: 'starter', includedEmails: 3000, includedContacts: 0, monthlyUsdCents: 0 },
    { tierKey: 'growth', includedEmails: 50_000, includedContacts: 0, monthlyUsdCents: 1900 },
    { tierKey: 'scale', includedEmails: 250_000, includedContacts: 0, monthlyUsdCents: 7900 },
  ],
  campaigns: [
    { tierKey: 'starter', includedEmails: 5000, includedContacts: 1000 },
    { tierKey: 'growth', includedEmails: 50_000, includedContacts: 10_000 },
    { tierKey: 'scale', includedEmails: 250_000, includedContacts: 50_000 },
  ],
};

export const RELAY_TIERS: RelayTier[] = TIERS.relay.map(({ includedContacts: _, ...tier }) => tier);

/** The chosen tier. Another one counts from the next month on. */
type Choice = { id: EmailProduct; tierKey: string; selectedTierKey: string; period: string };
type Usage = { id: string; emails: number };

const choices = (org: Org) => org.records<Choice>('email-tier');
const usage = (org: Org) => org.records<Usage>('email-usage');
const usageId = (product: EmailProduct) => `${product} ${periodKey(now())}`;

/**
 * Reads the choice as of this month without writing. Starter with growth selected stays at 3000
 * relay emails during the month of the choice; a read in a later month gives growth and its
 * 50,000.
 */
function choiceOf(org: Org, id: EmailProduct): Choice {
  const period = periodKey(now());
  const first = TIERS[id][0]?.tierKey ?? '';
  const chosen = choices(org).find(id) ?? { id, tierKey: first, selectedTierKey: first, period };
  return chosen.period === period ? chosen : { ...chosen, period, tierKey: chosen.selectedTierKey };
}

export function selectTier(org: Org, product: EmailProduct, selectedTierKey: string) {
  if (!TIERS[product].some(({ tierKey }) => tierKey === selectedTierKey)) refuse(400, 'There is no such plan.');
  // Going through choiceOf first settles the month: with growth chosen in January and scale in
  // February, February has growth and March scale. Storing over the January record as it stands
  // would give scale in February already.
  choices(org).put({ ...choiceOf(org, product), selectedTierKey });
}

const usedEmails = (org: Org, product: EmailProduct) => usage(org).find(usageId(product))?.emails ?? 0;

export const countEmails = (org: Org, product: EmailProduct, more: number) =>
  usage(org).put({ id: usageId(product), emails: usedEmails(org, product) + more });

/**
 * 250 cents go in as 2.5 dollars; the number of decimals follows the currency.
 */
const inCurrency = (cents: number, currency: string) =>
  convertUsd(cents / 100, currency).toFixed(currencyExponent(currency));

/** How much of a product the organisation may send this month, and has sent. */
export function allowanceOf(org: Org, product: EmailProduct, usedContacts = 0): SendAllowance {
  const { tierKey, selectedTierKey } = choiceOf(org, product);
  // A stored tier that is no longer in the table falls back to the smallest.
  const tier = TIERS[product].find((one) => one.tierKey === tierKey) ?? TIERS[product][0];
  const { includedEmails = 0, includedContacts = 0 } = tier ?? {};
  const used = usedEmails(org, product);
  const { currency = 'USD' } = organizationOf(org);
  const cents = overageCents(used, includedEmails, DEFAULT_OVERAGE_CENTS_PER_THOUSAND);
  // Where the billed currency is not the organisation's own, this is null and the dollar amount
  // stands alone.
  const converted = billedCurrency(currency) === currency ? inCurrency(cents, currency) : null;
  return {
    product,
    tierKey,
    selectedTierKey,
    usedEmails: used,
    includedEmails,
    usedContacts,
    includedContacts,
    overage: { catalogUsd: centsToUsd(cents), converted, currency },
    catalogNote: `Beyond the allowance, each thousand e-mails costs ${centsToUsd(DEFAULT_OVERAGE_CENTS_PER_THOUSAND)}.`,
    taxNote: 'Prices are without tax.',
  };
}
