import type { ForgotPasswordResult, ResetLinkStatus } from '@/shared';
import { HOUR, WEEK } from '@/shared/basics/durations';

import { now } from '../core/clock';
import { html, type Markup } from '../core/page';
import { rateLimit } from '../core/rateLimit';
import { refuse } from '../core/refusals';
import { endSessionsOf, findPerson } from '../core/session';
import type { Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { keepOutgoing } from '../outbox/outbox';
import { findAccount, hasPassword, setPassword } from './accounts';

/** A link to a new password, under the digest of its token. It serves one person, whoever gets their address later. */
type ResetLink = { id: string; userId: string; email: string; expires: number; used: boolean };

const links = (store: Store) => store.org('').records<ResetLink>('reset-link');

/** Enough of an address for its owner to recognise it. */
const hint = (email: string) => email.replace(/^(.).*@/, '$1•••@');

const LINK_LIVES = { 'an hour': HOUR, 'a week': WEEK };

const keepLink = (
  store: Store,
  { id: email, userId }: { id: string; userId: string },
  token: string,
  expires: number,
) => links(store).put({ id: digest(token), userId, email, expires, used: false });

/** Ends every link and temporary password that leads to a new password. */
function endLinks(store: Store, email: string) {
  for (const link of links(store).where({ email })) links(store).put({ ...link, used: true });
}

/**
 * Replaces somebody's password by a temporary one, and ends all links to another. The temporary one opens nothing but
 * the way to their own.
 */
export function replaceByTemporary(store: Store, email: string, password: string) {
  const account = findAccount(store, email);
  if (!account) return;
  endLinks(store, email);
  setPassword(store, email, password);
  keepLink(store, account, password, Number.MAX_SAFE_INTEGER);
}

/** Refuses a sign-in with a temporary password, and leads the person to one of their own first. */
export const checkOwnPassword = (store: Store, password: string) =>
  resetStatus(store, password).valid && refuse(403, 'Choose a password of your own first.', 'choose-password');

/** A letter around a link to a password. What it leads to is what people choose there, such as their first one. */
type LinkLetter = {
  subject: string;
  opening: Markup;
  leadsTo: 'a password' | 'a new password';
  within: keyof typeof LINK_LIVES;
  closing?: string;
};

/** Sends the link to the person's other address, and gives that: the work mailbox is closed to somebody without a password. */
export function sendPasswordLink(
  store: Store,
  email: string,
  { subject, opening, leadsTo, within, closing }: LinkLetter,
) {
  const account = findAccount(store, email);
  if (!account?.contactEmail) return null;
  const token = newToken();
  keepLink(store, account, token, now().getTime() + LINK_LIVES[within]);
  keepOutgoing(store.org(account.orgId), {
    to: [account.contactEmail],
    subject,
    // The mail is read on this server, so its link names no host, and nobody who asks for it can name one.
    body: html`<p>${opening}</p>
<p><a href="/?token=${token}">Choose ${leadsTo}</a></p>
<p>The link works once, within ${within}. ${closing}</p>`.text,
  });
  return account.contactEmail;
}

const forgotten = (email: string): LinkLetter => ({
  subject: 'Choose a new password',
  opening: html`Somebody, most likely you, has forgotten the password of <b>${email}</b>.`,
  leadsTo: 'a new password',
  within: 'an hour',
  closing: 'If it was not you, there is nothing to do.',
});

export function requestReset(store: Store, email: string): ForgotPasswordResult {
  if (!findAccount(store, email)) return { outcome: 'unknown' };
  const sentTo = sendPasswordLink(store, email, forgotten(email));
  return sentTo ? { outcome: 'sent', sentToHint: hint(sentTo) } : { outcome: 'no_recovery_email' };
}

export function resetStatus(store: Store, token: string): ResetLinkStatus {
  const link = links(store).find(digest(token));
  const account = findAccount(store, link?.email ?? '');
  if (!link || account?.userId !== link.userId) return { valid: false, reason: 'invalid' };
  if (!findPerson(store.org(account.orgId), account.userId)) return { valid: false, reason: 'disabled' };
  if (link.used) return { valid: false, reason: 'used' };
  if (link.expires <= now().getTime()) return { valid: false, reason: 'expired' };
  return { valid: true, reason: '', email: link.email };
}

/** The rate limit of a used link, or it could be used to guess the password that was chosen with it. */
const retries = rateLimit({ most: 10, minutes: 10 });

/** Whether the answer to this very request got lost: the link is used, and the person has the password already. */
function isRetry(store: Store, token: string, password: string) {
  if (resetStatus(store, token).reason !== 'used') return false;
  const { id, email } = links(store).need(digest(token), '');
  retries.count(id);
  return hasPassword(store, email, password);
}

/** Sets the new password. Whoever knew the old one is signed out, and the person's other links are dead. */
export function resetPassword(store: Store, token: string, password: string): void {
  if (password === token) refuse(400, 'Choose another password than the temporary one.');
  if (isRetry(store, token, password)) return;
  const { email = '' } = resetStatus(store, token);
  const account = findAccount(store, email) ?? refuse(400, 'This link is no longer valid. Request a new reset.');
  endLinks(store, email);
  setPassword(store, email, password);
  endSessionsOf(store, account.userId);
}
