import { randomInt } from 'node:crypto';

import { memberName, type PasswordResetResult, type SessionUser } from '@/shared';

import { replaceByTemporary, sendPasswordLink } from '../auth/recovery';
import { html } from '../core/page';
import { checkGrant, permissionsOf } from '../core/permissions';
import { endSessionsOf } from '../core/session';
import type { Org, Store } from '../core/store';
import { changeable } from './people';

/** Without letters and digits that are taken for others, since people read it aloud. */
const LETTERS = 'abcdefghjkmnpqrstuvwxyz23456789';
const temporaryPassword = () =>
  Array.from({ length: 4 }, () => Array.from({ length: 4 }, () => LETTERS[randomInt(LETTERS.length)]).join('')).join(
    '-',
  );

/**
 * Signs the person out everywhere, and the old password is dead. A link to a new one goes to their other address. Without
 * one the administrator passes a temporary password on.
 */
export function resetPassword(
  store: Store,
  org: Org,
  { user, sessionId }: { user: SessionUser; sessionId: string },
  id: string,
): PasswordResetResult {
  const { email, roles } = changeable(org, user, id);
  // A new password is a way into all that the person may do.
  checkGrant(org, user, permissionsOf(org, roles));
  const password = temporaryPassword();
  replaceByTemporary(store, email, password);
  endSessionsOf(store, id, sessionId); // Administrators who reset their own password stay signed in here, to read the new one.
  const to = sendPasswordLink(store, email, {
    subject: 'Choose a new password',
    opening: html`${memberName(user)} lets you choose a new password for <b>${email}</b>.`,
    leadsTo: 'a new password',
    within: 'a week',
  });
  return to ? { mode: 'email', to } : { mode: 'password', password };
}
