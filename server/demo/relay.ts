import { saveRelayTemplateSchema, sendRelaySchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { publishDomain } from '../dns/records';
import { addBlock } from '../relay/blocks';
import { createKey, createSmtp, patchKey, revoke } from '../relay/credentials';
import { addDomain, verifyDomain } from '../relay/domains';
import { complain, listMessages, noteReading } from '../relay/log';
import { sendRelay } from '../relay/sending';
import { changeSettings } from '../relay/settings';
import { saveTemplate } from '../relay/templates';
import { createWebhook, switchWebhook } from '../relay/webhooks';
import { hoursAgo } from './ago';
import { personAt } from './people';

const page = (...paragraphs: string[]) => paragraphs.map((text) => `<p>${text}</p>`).join('\n');

const RECEIPT = {
  name: 'Receipt',
  subject: 'Your receipt for order {{order_id}}',
  html: page('Hello {{name}},', 'Thank you. We have received {{amount}} for {{lamp}}.', 'Wickford'),
};
const TEMPLATES = [
  {
    name: 'New password',
    subject: 'Your account at our shop',
    html: page('Hello {{name}},', 'This link works for an hour: {{link}}', 'You did not ask for it? Then do nothing.'),
    fromLocal: 'accounts',
  },
  {
    name: 'On its way',
    subject: '{{lamp}} is on its way',
    html: page('Hello {{name}},', 'Harbour Couriers bring {{lamp}} on {{day}}. Somebody has to sign for it.'),
    fromLocal: 'workshop',
    tracking: true,
  },
];

/** What the shop has sent lately, the latest last. */
const SENT: [hours: number, to: string, subject: string, sandbox?: boolean][] = [
  [190, 'helen.marsh@lumenhotels.test', 'Your receipt for order 1038'],
  [166, 'priya.raman@post.test', 'Your Meadow lamp is on its way'],
  [141, 'walter@old-address.invalid', 'Your receipt for order 1039'],
  [120, 'dot@quietinbox.test', 'How did you like your lamp?'],
  [97, 'mina@nordlys.test', 'Your account at our shop'],
  [74, 'walter@old-address.invalid', 'Your Pier wall light is on its way'],
  [52, 'orders@marlowandpike.test', 'Your receipt for order 1040'],
  [49, 'orders@marlowandpike.test', 'Your four Harbour pendants are on their way'],
  [30, 'samuel@adeyemistone.test', 'Your account at our shop'],
  [27, 'kim@customer.test', '', true],
  [26, 'kim@customer.test', 'Your receipt for order {{order_id}}', true],
  [8, 'f.berger@post.test', 'Your receipt for order 1041'],
  [5, 'priya.raman@post.test', 'Your new shade is ready to be collected'],
  [2, 'helen.marsh@lumenhotels.test', 'Your receipt for order 1042'],
];

/** The mail that Wickford's shop and workshop send by themselves. */
export function fillRelay(store: Store, org: Org) {
  at(hoursAgo(700), () => {
    const amara = personAt(org, 'Amara');
    const { id } = addDomain(store, org, 'mail.wickford.test');
    publishDomain(store, 'mail.wickford.test');
    verifyDomain(store, org, id);
    revoke(org, createKey(org, amara, { label: 'Old till', scopes: ['send'], allowIps: [] }).id, 'key', {});
    createKey(org, amara, { label: 'Shop', scopes: ['send', 'read'], allowIps: [] });
    const { id: benchId } = createKey(org, amara, { label: '', scopes: ['send'], allowIps: [] });
    patchKey(org, amara, benchId, { label: 'Workshop printer' });
    createSmtp(org, amara);
  });
  addDomain(store, org, 'parcels.wickford.test');

  for (const template of TEMPLATES) saveTemplate(org, accept(saveRelayTemplateSchema, template));
  const { id } = saveTemplate(org, accept(saveRelayTemplateSchema, { ...RECEIPT, subject: 'Your receipt' }));
  saveTemplate(org, accept(saveRelayTemplateSchema, { ...RECEIPT, id }));

  const html = page('Hello,', 'Thank you for buying a lamp from us.', 'Wickford');
  const send = ([hours, to, subject, sandbox]: (typeof SENT)[number]) =>
    at(hoursAgo(hours), () =>
      sendRelay(org, accept(sendRelaySchema, { to, subject: subject || undefined, html, sandbox })),
    );
  for (const message of SENT.slice(0, -1)) send(message);
  const { id: webhookId } = createWebhook(org, personAt(org, 'Amara'), 'https://shop.wickford.test/hooks/mail');
  send(SENT.at(-1) as (typeof SENT)[number]);
  for (const isOn of [false, true]) switchWebhook(org, webhookId, isOn); // Switched off and on again, the webhook has heard of nothing so far.

  const messageTo = (address: string) => listMessages(org).find(({ recipient }) => recipient === address)?.id ?? '';
  noteReading(org, messageTo('mina@nordlys.test'), 'openedAt');
  at(hoursAgo(119), () => complain(org, messageTo('dot@quietinbox.test')));
  addBlock(org, { email: 'Reception@lumenhotels.test', stream: 'both', reason: 'manual' });
}

/** An organisation whose apps are refused until somebody resumes Relay. */
export const fillPausedRelay = (org: Org) => changeSettings(org, { relay_paused: true });
