import { randomUUID } from 'node:crypto';

import { currencyExponent, type Invoice, roundMoney } from '@/shared';

import { at, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { accountOf, billingDay, changeAccount, invoices, nextBill, taxOn } from './billing';
import { sendBill } from './billLetter';
import { convertUsd } from './bookRates';
import { estimateSeats } from './seatBill';

export const listInvoices = (org: Org) => invoices(org).where({}, { by: 'issuedAt', descending: true });

/** Bills a month of seats. The credit for signing up pays first, and the first bill ends the trial. */
export function issueInvoice(org: Org, status = 'open'): Invoice {
  const account = accountOf(org);
  const { totalMonthly, currency } = estimateSeats(org);
  const credit = convertUsd(account.creditUsd, currency);
  const left = Math.max(0, credit - totalMonthly);
  changeAccount(org, {
    creditUsd: left && roundMoney((account.creditUsd * left) / credit),
    plan: account.plan === 'trial' ? 'starter' : account.plan,
  });
  const units = 10 ** currencyExponent(currency);
  const { totalMinor } = taxOn(Math.round(units * Math.max(0, totalMonthly - credit)), account);
  const invoice = invoices(org).put({
    id: randomUUID(),
    number: `QV-${org.id.slice(0, 6).toUpperCase()}-${String(org.nextNumber('invoice')).padStart(5, '0')}`,
    issuedAt: now().toISOString(),
    amountCents: (100 * totalMinor) / units, // A dinar has half cents.
    currency,
    status: totalMinor === 0 ? 'paid' : status,
  });
  sendBill(org, invoice);
  return invoice;
}

/** From now on a bill comes with every month. */
export function startBilling(org: Org) {
  const day = nextBill();
  org.schedule('bill', day, { day });
}

// The bill is dated to its day, and the next one counts from there, so months in which the server was off get theirs,
// too.
onDue<{ day?: string }>('bill', (org, { day }) =>
  at(day ? new Date(day) : billingDay(0), () => {
    issueInvoice(org);
    startBilling(org);
  }),
);
