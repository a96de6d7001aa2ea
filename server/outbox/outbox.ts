import { randomUUID } from 'node:crypto';

import { now } from '../core/clock';
import type { Org } from '../core/store';

export type OutgoingMail = {
  id: string;
  from: string;
  to: string[];
  subject: string;
  /** The body, in HTML. */
  body: string;
  sentAt: string;
};

/** The platform's own sender, for mail that no person writes. */
const PLATFORM = 'Quorvane';

/** Keeps mail for people outside the organisation, to be read on /outbox: none leaves this machine. */
export function keepOutgoing(org: Org, mail: Pick<OutgoingMail, 'to' | 'subject' | 'body'> & { from?: string }): void {
  const { from = PLATFORM, to, subject, body } = mail;
  org.records<OutgoingMail>('outgoing').put({ id: randomUUID(), from, to, subject, body, sentAt: now().toISOString() });
}
