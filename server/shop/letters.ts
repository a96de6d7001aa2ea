import type { ShopOrder } from '@/shared';

import { html } from '../core/page';
import type { Org } from '../core/store';
import { isNobody, isOurs } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { keepOutgoing } from '../outbox/outbox';
import { storeOf } from './store';

/** Tells a buyer how their order goes on. False when nobody can be reached. */
export function writeToBuyer(org: Org, { buyer, orderNumber }: ShopOrder, news: string, detail: string): boolean {
  const { displayName, supportEmail } = storeOf(org);
  if (!buyer || isNobody(org, buyer.email, supportEmail)) return false;
  const { name, email } = buyer;
  const subject = `Your order ${orderNumber} ${news}`;
  const body = html`<p>Dear ${name},</p><p>Your order <b>${orderNumber}</b> ${news}.</p>
<p style="white-space: pre-line">${detail}</p><p>${displayName}<br>${supportEmail}</p>`.text;
  if (isOurs(org, email))
    deliverMail(org, { name: displayName, email: supportEmail }, { to: [{ email, name }], subject, body });
  else keepOutgoing(org, { from: displayName, to: [email], subject, body });
  return true;
}
