import { randomUUID } from 'node:crypto';

import { HOUR } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { isNobody } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { allowanceOf, countEmails } from '../sending/allowance';
import { reasonAgainst, suppress } from '../sending/suppressions';
import { logMessage } from './log';
import { settingsOf } from './settings';

/** What another module has to ask or tell somebody, such as whether they want its mail. */
type OwnLetter = { from: { email: string; name: string }; to: string; subject: string; body: string };
type Waiting = { id: string; letter: OwnLetter };

const LATER = 'send a letter of another module';

function mustWait(org: Org) {
  const { usedEmails, includedEmails } = allowanceOf(org, 'relay');
  const { relay_paused, overage_enabled } = settingsOf(org);
  return relay_paused || (usedEmails >= includedEmails && !overage_enabled);
}

const note = (org: Org, { id, letter: { to, subject } }: Waiting, status: string) =>
  logMessage(org, { id, subject, recipient: to, sandbox: false, status });

/**
 * Sends a letter of another module. It is counted, logged and blocked like the mail of programs, but waits where theirs
 * is refused: nobody would ask again.
 */
export function sendOwnLetter(org: Org, letter: OwnLetter) {
  const message = { id: randomUUID(), letter };
  if (!mustWait(org)) return handOut(org, message);
  note(org, message, 'scheduled');
  org.schedule(LATER, fromNow(HOUR), message);
}

onDue<Waiting>(LATER, (org, message) =>
  mustWait(org) ? org.schedule(LATER, fromNow(HOUR), message) : handOut(org, message),
);

function handOut(org: Org, message: Waiting) {
  const { from, to, ...letter } = message.letter;
  if (reasonAgainst(org, to, 'relay')) return void note(org, message, 'suppressed');
  countEmails(org, 'relay', 1);
  const hasBounced = isNobody(org, to, from.email);
  note(org, message, hasBounced ? 'bounced' : 'accepted');
  if (hasBounced) suppress(org, to, 'relay', 'bounced');
  else deliverMail(org, from, { ...letter, to: [{ email: to }] });
}
