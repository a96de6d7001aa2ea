import { PLATFORM_EMAIL_DOMAIN } from './platformDomain';

// Records that the two products for e-mail share: Relay for applications, Campaigns for marketing.

export const EMAIL_PRODUCTS = ['relay', 'campaigns'] as const;
export type EmailProduct = (typeof EMAIL_PRODUCTS)[number];

/** The kinds of mail that a block keeps from an address. */
export const SUPPRESSION_STREAMS = ['relay', 'campaigns', 'both'] as const;
export type SuppressionStream = (typeof SUPPRESSION_STREAMS)[number];

/** The states of an organisation's own sending address (IP). The platform's operators take the last two steps. */
export const DEDICATED_IP_STATUSES = ['none', 'requested', 'warming', 'ready'] as const;
export type DedicatedIpStatus = (typeof DEDICATED_IP_STATUSES)[number];

/** The share of messages with a complaint at which sending pauses, in basis points. */
export const DEFAULT_COMPLAINT_CEILING_BPS = 30;

export const DEFAULT_OVERAGE_CENTS_PER_THOUSAND = 50;

/** How much of one product an organisation may send in the open month, and has sent. */
export type SendAllowance = {
  product: EmailProduct;
  tierKey: string;
  /** The tier chosen for the next open month. */
  selectedTierKey: string;
  usedEmails: number;
  includedEmails: number;
  usedContacts: number;
  includedContacts: number;
  /** The amounts in words. There is none in the billing currency until that has a book rate. */
  overage: { catalogUsd: string; converted: string | null; currency: string };
  catalogNote?: string;
  taxNote?: string;
};

/** The month that an instant counts for, such as 2025-03. */
export const periodKey = (instant = new Date()) => instant.toISOString().slice(0, 7);

/** The price of the mails beyond the allowance. Every started thousand counts in full. */
export const overageCents = (sent: number, included: number, centsPerThousand: number) =>
  Math.max(0, Math.ceil((sent - included) / 1000)) * Math.max(0, centsPerThousand);

/** Whether the platform itself sends from this domain, so that no organisation may. */
export const isPlatformSendingDomain = (domain: string) =>
  `.${domain.trim().toLowerCase().replace(/\.$/, '')}`.endsWith(`.${PLATFORM_EMAIL_DOMAIN}`);

export function maskEmail(address: string) {
  const [local, domain] = address.split('@');
  return local && domain ? `${local[0]}•••@${domain}` : '•••';
}

export const centsToUsd = (cents: number) => `${cents < 0 ? '-' : ''}$${(Math.abs(cents) / 100).toFixed(2)}`;
