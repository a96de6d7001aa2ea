import { randomUUID } from 'node:crypto';

import { now } from '../core/clock';
import type { Org } from '../core/store';

export type OutgoingMail = {
  id: string;
  from: string;
  to: string[];
  subject: string;
  /** HTML. */
  body: string;
  sentAt: string;
};

/** The platform's own sender, for mail that no person writes. */
const PLATFORM = 'Quorvane';

/** No mail leaves this machine: what is meant for people outside the organisation is kept, to be read on /outbox. */
export function keepOutgoing(org: Org, mail: Pick<OutgoingMail, 'to' | 'subject' | 'body'> & { from?: string }): void {
  const { from = PLATFORM, to, subject, body } = mail;
  org.records<OutgoingMail>('outgoing').put({ id: randomUUID(), from, to, subject, body, sentAt: now().toISOString() });
}
