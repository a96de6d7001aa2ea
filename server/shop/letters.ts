import { composeMailSchema, type ShopOrder } from '@/shared';

import { html } from '../core/page';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { isOurs } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { keepOutgoing } from '../outbox/outbox';
import { storeOf } from './store';

/** Tells a buyer how their order goes on. False when nobody can be reached: addresses under ".invalid" do not exist. */
export function writeToBuyer(org: Org, { buyer, orderNumber }: ShopOrder, news: string, detail: string): boolean {
  if (!buyer || buyer.email.endsWith('.invalid')) return false;
  const { displayName, supportEmail } = storeOf(org);
  const { name, email } = buyer;
  const subject = `Your order ${orderNumber} ${news}`;
  const body = html`<p>Dear ${name},</p><p>Your order <b>${orderNumber}</b> ${news}.</p>
<p style="white-space: pre-line">${detail}</p><p>${displayName}<br>${supportEmail}</p>`.text;
  if (isOurs(org, email)) {
    const letter = accept(composeMailSchema, { to: [{ email, name }], subject, body });
    deliverMail(org, { name: displayName, email: supportEmail }, letter);
  } else keepOutgoing(org, { from: displayName, to: [email], subject, body });
  return true;
}
