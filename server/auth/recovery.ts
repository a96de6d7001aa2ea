import type { ForgotPasswordResult, ResetLinkStatus } from '@/shared';

import { now } from '../core/clock';
import { html } from '../core/page';
import { refuse } from '../core/refusals';
import { endSessionsOf } from '../core/session';
import type { Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { keepOutgoing } from '../outbox/outbox';
import { findAccount, setPassword } from './accounts';

/** A link to a new password, under the digest of its token. */
type ResetLink = { id: string; email: string; expires: number; used: boolean };

const LINK_LIFE = 3_600_000;

const links = (store: Store) => store.org('').records<ResetLink>('reset-link');

/** Enough of an address for its owner to recognise it. */
const hint = (email: string) => email.replace(/^(.).*@/, '$1•••@');

/** Sends a link to a new password to the person's other address: the work mailbox is closed to somebody without one. */
export function requestReset(store: Store, email: string): ForgotPasswordResult {
  const account = findAccount(store, email);
  if (!account) return { outcome: 'unknown' };
  const { contactEmail } = account;
  if (!contactEmail) return { outcome: 'no_recovery_email' };

  const token = newToken();
  links(store).put({ id: digest(token), email, expires: now().getTime() + LINK_LIFE, used: false });
  keepOutgoing(store.org(account.orgId), {
    to: [contactEmail],
    subject: 'Choose a new password',
    // The mail is read on this server, so its link names no host, and nobody who asks for it can name one.
    body: html`<p>Somebody, most likely you, has forgotten the password of <b>${email}</b>.</p>
<p><a href="/?token=${token}">Choose a new password</a></p>
<p>The link works once, within an hour. If it was not you, there is nothing to do.</p>`.text,
  });
  return { outcome: 'sent', sentToHint: hint(contactEmail) };
}

export function resetStatus(store: Store, token: string): ResetLinkStatus {
  const link = links(store).find(digest(token));
  if (!link) return { valid: false, reason: 'invalid' };
  if (link.used) return { valid: false, reason: 'used' };
  if (link.expires <= now().getTime()) return { valid: false, reason: 'expired' };
  return { valid: true, reason: '', email: link.email };
}

/** Sets the new password. Whoever knew the old one is signed out, and the person's other links are dead. */
export function resetPassword(store: Store, token: string, password: string): void {
  const { email = '' } = resetStatus(store, token);
  const account = findAccount(store, email) ?? refuse(400, 'This link is no longer valid. Request a new reset.');
  for (const link of links(store).where({ email })) links(store).put({ ...link, used: true });
  setPassword(store, email, password);
  endSessionsOf(store, account.userId);
}
