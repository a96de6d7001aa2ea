import type { output } from 'zod';

import type { MailClientSettings, MailSignatureSettings, SessionUser, updateMailSignatureSchema } from '@/shared';

import { listAliases } from '../admin/aliases';
import type { ReceivedFile } from '../core/files';
import { onNewest } from '../core/newest';
import { ownAddress } from '../core/ownAddress';
import type { Org } from '../core/store';
import { acceptPicture, publishPicture } from '../pictures/pictures';
import { domainOf } from './addresses';

type Signature = Required<MailSignatureSettings>;
const signatures = (org: Org) => org.records<Signature & { id: string }>('mail-signature');

const NONE: Signature = { html: '', enabled: true, website: '', logoUrl: null };

export function getSignature(org: Org, user: SessionUser): Signature {
  const { id: _, ...signature } = signatures(org).find(user.id) ?? { id: '', ...NONE };
  return signature;
}

function change(org: Org, user: SessionUser, changes: Partial<Signature>): Signature {
  signatures(org).put({ ...getSignature(org, user), ...changes, id: user.id });
  return getSignature(org, user);
}

export const updateSignature = (org: Org, user: SessionUser, input: output<typeof updateMailSignatureSchema>) =>
  change(org, user, onNewest(getSignature(org, user), input));

/**
 * Sets the logo of a signature. Other people's mail apps show it, so its address leads here from everywhere and asks
 * for no sign-in.
 */
export const setSignatureLogo = (org: Org, user: SessionUser, file: ReceivedFile) =>
  change(org, user, { logoUrl: ownAddress(org) + publishPicture(org, acceptPicture(org, file, 2)) });

/** Takes the logo out of a signature. The picture itself stays: mail that went out before still shows it. */
export const removeSignatureLogo = (org: Org, user: SessionUser) => change(org, user, { logoUrl: null });

export function clientSettings(org: Org, { id, email, fullName = '' }: SessionUser): MailClientSettings {
  const domain = domainOf(email);
  const security = 'SSL/TLS';
  return {
    imap: { host: `imap.${domain}`, port: 993, security, username: email },
    smtp: { host: `smtp.${domain}`, port: 465, security, username: email },
    primaryEmail: email,
    displayName: fullName,
    domain,
    aliases: listAliases(org, id).map((alias) => alias.email),
  };
}
