import { createHmac } from 'node:crypto';

import { ownAddress } from '../core/ownAddress';
import type { Org } from '../core/store';
import { digest, keptSecret } from '../core/tokens';

/** The key that signs the links in an organisation's mail. */
const secretOf = (org: Org) => keptSecret(org, 'marketing-secret');

/** A token that stands for somebody in the links of their own mail. It is signed, since colleagues know the id. */
export const tokenOf = (org: Org, id: string) =>
  `${id}.${createHmac('sha256', secretOf(org)).update(id).digest('base64url')}`;

/** Whom a link stands for, and whether it comes from their mail. Old mail has the id alone. */
export function readToken(org: Org, token: string) {
  const [id = ''] = token.split('.');
  return { id, isTheirs: digest(token) === digest(tokenOf(org, id)) };
}

export const pageOf = (org: Org, name: string, ...ids: string[]) =>
  `${ownAddress(org)}/news/${org.id}/${name}/${ids.join('/')}`;
