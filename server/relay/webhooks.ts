/*
 * Keeps the endpoints of an organisation and sends each message event to the enabled ones.
 * Deliveries carry the webhook's id as their owner, which is how switching off, replaying and
 * deleting reach those of one endpoint. The secret leaves in the answer to createWebhook; after
 * that the record holds its digest alone.
 */
import { randomUUID } from 'node:crypto';

import type { RelayMessage, RelayWebhook, SessionUser, WithSecret } from '@/shared';

import { now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { deliverRecord, forgetDeliveries, holdDeliveries, retryDeliveries } from '../core/webDeliveries';
import { type Maker, madeBy, makerOf } from './makers';

/** A stored webhook. What is sent is signed with the digest of the secret, so that the secret itself is not kept. */
type Stored = Maker & Omit<RelayWebhook, 'madeBy'> & { key: string };

const webhooks = (org: Org) => org.records<Stored>('relay-webhook');

const viewWebhook = (org: Org, { id, url, enabled, ...made }: Stored): RelayWebhook => ({
  id,
  url,
  enabled,
  madeBy: makerOf(org, made),
});

const find = (org: Org, id: string) => webhooks(org).need(id, 'This endpoint no longer exists.');

export const listWebhooks = (org: Org) =>
  webhooks(org)
    .where({}, { descending: true })
    .map((webhook) => viewWebhook(org, webhook));

/** The endpoints that somebody has entered and that read of mail, by their addresses. */
export const webhooksOf = (org: Org, makerId: string) =>
  webhooks(org)
    .where({ makerId, enabled: true })
    .map(({ url }) => url);

export function createWebhook(org: Org, by: SessionUser, url: string): WithSecret<RelayWebhook> {
  // An endpoint that is switched off counts too, so its URL cannot be entered a second time.
  if (webhooks(org).count({ url }) > 0) refuse(409, 'This endpoint is on your list already.');
  const secret = `qvw_${newToken()}`;
  // The digest covers the whole secret, prefix included, so a receiver has to digest the same full
  // string to get the key.
  const webhook = webhooks(org).put({ ...madeBy(by), id: randomUUID(), url, enabled: true, key: digest(secret) });
  return { ...viewWebhook(org, webhook), secret };
}

export function switchWebhook(org: Org, id: string, enabled: boolean) {
  webhooks(org).put({ ...find(org, id), enabled });
  // Switching on only stores the flag here; deliveries are retried by replayWebhook.
  if (!enabled) holdDeliveries(org, id);
}

export function replayWebhook(org: Org, id: string) {
  if (!find(org, id).enabled) refuse(409, 'Switch this endpoint on first.');
  retryDeliveries(org, id);
}

export function deleteWebhook(org: Org, id: string, step: object) {
  const { url, enabled } = find(org, id);
  checkSeen({ url, enabled }, step);
  webhooks(org).remove(id);
  forgetDeliveries(org, id);
}

/** Lets the organisation's programs know what has happened to a message. */
export function tellWebhooks(org: Org, event: string, { id, subject, recipient, sandbox }: RelayMessage) {
  // One record is built for all endpoints, so its id and time are the same wherever it arrives.
  const record = { id: randomUUID(), event, at: now().toISOString(), message: { id, subject, recipient, sandbox } };
  for (const { id: ownerId, url, key } of webhooks(org).where({ enabled: true }))
    deliverRecord(org, { url, record, key, ownerId });
}
