import type { Invoice } from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import { html } from '../core/page';
import { findHead } from '../core/people';
import { worksHere } from '../core/session';
import type { Org } from '../core/store';
import { isNobody, isOurs, readersOf } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { keepOutgoing } from '../outbox/outbox';
import { accountOf, lastDayToPay } from './billing';

const SENDER = { email: `billing@${PLATFORM_EMAIL_DOMAIN}`, name: 'Quorvane' };

/** Whether somebody reads letters to an address. The mailbox of a disabled person takes them, and nobody opens it. */
const isRead = (org: Org, email: string) =>
  isOurs(org, email) ? readersOf(org, email, SENDER.email).some(worksHere) : !isNobody(org, email, SENDER.email);

/** Brings a bill to the addresses that are named for bills. Where nobody reads them, it comes to an owner. */
export function sendBill(org: Org, invoice: Invoice) {
  const { billingEmail, alternateEmail } = accountOf(org);
  const named = [...new Set([billingEmail, alternateEmail])].flatMap((email) => email ?? []);
  const reached = named.filter((email) => isRead(org, email));
  const { number, amountCents, currency, status } = invoice;
  const amount = (amountCents / 100).toLocaleString('en-GB', { style: 'currency', currency });
  const day = new Date(lastDayToPay(org, invoice)).toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });
  const subject = `Bill ${number}: ${amount}`;
  const body = html`<p>Your bill ${number} for Quorvane comes to <b>${amount}</b>.</p>
<p>${status === 'paid' ? 'There is nothing to pay.' : `Please pay it by ${day}.`}</p>`.text;
  const owner = findHead(org);
  for (const email of reached.length > 0 || !owner ? reached : [owner.email])
    if (isOurs(org, email)) deliverMail(org, SENDER, { to: [{ email }], subject, body });
    else keepOutgoing(org, { to: [email], subject, body });
}
