import { countryNamed } from '@/shared/basics/countries';
import { formatDate } from '@/shared/basics/days';
import type { BillingEstimate, BillingOverview } from '@/shared/billing';
import type { UpdateBilling } from '@/shared/requests';
import type { SendAllowance } from '@/shared/sending';
import type { MinorAmount } from '@/shared/shop';
import { minorToDecimal } from '@/shared/shopMoney';

import { formatMoney } from '../format';

const decimal = (value: number | string) => (Number.isFinite(Number(value)) ? Number(value) : 0);

/** The shares of Core and of the optional categories in the bill. */
export function billShares({ lines }: Pick<BillingEstimate, 'lines'>) {
  const sum = (isIn: (line: (typeof lines)[number]) => boolean) =>
    lines.filter(isIn).reduce((total, line) => total + decimal(line.lineTotalMonthly), 0);
  return { core: sum(({ core }) => core), optional: sum(({ core, enabled }) => !core && enabled) };
}

/** How much of an allowance is used, from 0 to 1. */
export function allowanceShare({ usedEmails, includedEmails }: Pick<SendAllowance, 'usedEmails' | 'includedEmails'>) {
  return includedEmails > 0 ? Math.min(1, usedEmails / includedEmails) : 0;
}

export const overageText = ({ catalogUsd, converted, currency }: SendAllowance['overage']) =>
  converted == null ? `${catalogUsd} catalog, waiting for a book rate in ${currency}` : `${converted} ${currency}`;

/** A fee in its currency, or as it came where its digits are not known. */
export function feeAmount(minor: MinorAmount | number, currency: string, exponent?: number | null) {
  const raw = `${minor} ${currency}`;
  if (exponent == null) return raw;
  try {
    return formatMoney(minorToDecimal(BigInt(minor), exponent), currency);
  } catch {
    return raw;
  }
}

/** The day of an instant, as it is written. */
export const dayOf = (instant?: string | null) => instant?.slice(0, 10) ?? '—';

export const localDate = (instant?: string | null) => (instant ? formatDate(new Date(instant)) : '—');

export type Contact = Record<
  'billingEmail' | 'alternateEmail' | 'billingCountry' | 'billingStateCode' | 'currency',
  string
>;

export const toContact = ({ billingEmail, account, estimate }: BillingOverview): Contact => ({
  billingEmail: billingEmail ?? '',
  alternateEmail: account?.alternateEmail ?? '',
  billingCountry: account?.billingCountry ?? '',
  billingStateCode: account?.billingStateCode ?? '',
  currency: account?.currency || estimate?.currency || '',
});

/** The code of a typed country. A text that names none is reported to the person. */
function countryCode(text: string): string {
  const country = countryNamed(text);
  if (!country) throw new Error(`There is no country “${text}”. Write it like DE or Germany.`);
  return country.iso2;
}

/** The request that a form comes to. Only the currency can't be emptied. */
export function readContact(contact: Contact): UpdateBilling {
  const currency = contact.currency.trim().toUpperCase();
  return {
    billingEmail: contact.billingEmail.trim() || null,
    alternateEmail: contact.alternateEmail.trim() || null,
    billingCountry: contact.billingCountry.trim() ? countryCode(contact.billingCountry) : null,
    billingStateCode: contact.billingStateCode.trim() || null,
    ...(currency && { currency }),
  };
}
