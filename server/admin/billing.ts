import type { output } from 'zod';

import {
  type BillingOverview,
  computeGst,
  IN_GST_STATES,
  type Invoice,
  type Plan,
  SUPPLIER_STATE_CODE,
  stateCode,
  type updateBillingSchema,
} from '@/shared';

import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { addDays, dayAt } from '../core/zone';
import { changeOrganization, needCountry, organizationOf } from './organization';
import { estimateSeats } from './seatBill';

type Account = {
  id: 'own';
  plan: Plan;
  billingEmail: string | null;
  alternateEmail: string | null;
  billingCountry: string | null;
  billingStateCode: string | null;
  /** What is left of the credit for signing up, in US dollars. */
  creditUsd: number;
};

const accounts = (org: Org) => org.records<Account>('billing');

const NEW: Account = {
  id: 'own',
  plan: 'trial',
  billingEmail: null,
  alternateEmail: null,
  billingCountry: null,
  billingStateCode: null,
  creditUsd: 0,
};

const stored = (org: Org) => accounts(org).find('own') ?? NEW;

/** Bills go where the organisation is, unless somebody has named another country for them. */
export function accountOf(org: Org): Account {
  const account = stored(org);
  return { ...account, billingCountry: account.billingCountry ?? organizationOf(org).country };
}

export const changeAccount = (org: Org, changes: Partial<Account>) => accounts(org).put({ ...stored(org), ...changes });

/** How the platform itself is taxed. */
const PLATFORM = { supplierGstin: '33AAAAA0000A1Z5', supplierStateCode: SUPPLIER_STATE_CODE, lutFiled: true };
const GRACE_DAYS = 7;

export const invoices = (org: Org) => org.records<Invoice>('invoice');

/** The last day on which a bill can be paid without being late, where the organisation is. */
export const lastDayToPay = (org: Org, { issuedAt }: Invoice) =>
  addDays(dayAt(organizationOf(org).timezone, Date.parse(issuedAt)), GRACE_DAYS);

/** What the oldest bill that nobody has paid means for the organisation, to the end of the last day to pay. */
function standingOf(org: Org) {
  const [owed] = invoices(org).where({ status: 'open' }, { by: 'issuedAt', limit: 1 });
  const day = owed && lastDayToPay(org, owed);
  if (!day) return { status: 'active', graceUntil: null };
  if (dayAt(organizationOf(org).timezone, now().getTime()) > day) return { status: 'past_due', graceUntil: null };
  return { status: 'active', graceUntil: `${day}T23:59:00.000Z` }; // People read the day alone, as the bill names it.
}

export const taxOn = (taxableMinor: number, { billingCountry, billingStateCode }: Account) =>
  computeGst({ ...PLATFORM, taxableMinor, buyerCountry: billingCountry, buyerStateCode: billingStateCode });

/** The first of a month, so many months from now, at an hour when it is that day from Hawaii to New Zealand. */
export function billingDay(monthsAhead: number): Date {
  const today = now();
  return new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() + monthsAhead, 1, 10));
}

/** Bills go out with the month: on its first day, this month's may still be to come. */
export const nextBill = () => (billingDay(0) > now() ? billingDay(0) : billingDay(1));

export function getBilling(org: Org): BillingOverview {
  const account = accountOf(org);
  const { alternateEmail, billingCountry, billingStateCode, creditUsd } = account;
  const { treatment, note } = taxOn(0, account);
  const end = nextBill().toISOString();
  const { status, graceUntil } = standingOf(org);
  return {
    status,
    plan: account.plan,
    seatsUsed: users(org).count({}),
    currentPeriodEnd: end,
    billingEmail: account.billingEmail,
    estimate: estimateSeats(org),
    account: {
      alternateEmail,
      billingCountry,
      billingStateCode,
      currency: organizationOf(org).currency ?? null,
      creditMajor: creditUsd,
      creditCurrency: 'USD',
      nextBillAt: end,
      graceDays: GRACE_DAYS,
      graceSource: 'platform',
      graceUntil,
      taxTreatment: treatment,
      taxNote: note,
      razorpayReady: false,
    },
  };
}

/** Dadra and Nagar Haveli with Daman and Diu, Lakshadweep, and the Andaman and Nicobar Islands. */
const SMALL_TERRITORIES = ['26', '31', '35'];

function needState(typed: string) {
  const code = stateCode(typed);
  return SMALL_TERRITORIES.includes(code) || IN_GST_STATES.some((state) => state.code === code)
    ? code
    : refuse(400, `No Indian state has the code “${typed}”. Write its number for GST, such as 33 for Tamil Nadu.`);
}

/** The currency is the organisation's own, as in its profile. Seats are counted, whatever somebody asks for. */
export function updateBilling(org: Org, input: output<typeof updateBillingSchema>) {
  const { billingEmail, account, estimate } = getBilling(org);
  const newest = { billingEmail, ...account, currency: account?.currency ?? estimate?.currency };
  const { currency, seats: _, ...changes } = onNewest(newest, input);
  const country = changes.billingCountry && needCountry(changes.billingCountry);
  const billingCountry = country === organizationOf(org).country ? null : country;
  const state = changes.billingStateCode && needState(changes.billingStateCode);
  if (currency) changeOrganization(org, { currency: currency.toUpperCase() });
  changeAccount(org, { ...changes, ...(state && { billingStateCode: state }), ...(country && { billingCountry }) });
  return getBilling(org);
}
