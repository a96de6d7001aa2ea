import { randomBytes, randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createRelayKeySchema, patchRelayKeySchema, RelayKey, RelaySmtpCredential, WithSecret } from '@/shared';

import { admit, isSwitchedOff } from '../core/access';
import { now } from '../core/clock';
import type { Credentials } from '../core/doors';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import { whoHolds } from '../core/session';
import type { Org, Store } from '../core/store';
import { digest, newToken } from '../core/tokens';

/** What a program shows of itself. Its secret is kept as a digest alone, by which the credential is found. */
type Credential = Omit<RelayKey, 'prefix'> & {
  kind: 'key' | 'smtp';
  /** The beginning of a key, or a user name. */
  name: string;
  allowIps: string[];
};

const credentials = (org: Org) => org.records<Credential>('relay-credential');
const CREDENTIAL = 'relay-credential';
const KEY = 'qvr_';

const asKey = ({ id, name, label, scopes, revokedAt }: Credential): RelayKey => ({
  id,
  label,
  prefix: name,
  scopes,
  revokedAt,
});
const asSmtp = ({ id, name, revokedAt }: Credential): RelaySmtpCredential => ({ id, username: name, revokedAt });

const list = (org: Org, kind: Credential['kind']) => credentials(org).where({ kind }, { descending: true });
export const listKeys = (org: Org) => list(org, 'key').map(asKey);
export const listSmtp = (org: Org) => list(org, 'smtp').map(asSmtp);

function issue(org: Org, shown: string, about: Omit<Credential, 'id' | 'revokedAt'>) {
  const credential = credentials(org).put({ ...about, id: randomUUID(), revokedAt: null });
  org.publish(CREDENTIAL, digest(shown), credential.id);
  return credential;
}

export function createKey(org: Org, input: output<typeof createRelayKeySchema>): WithSecret<RelayKey> {
  const secret = KEY + newToken();
  return { ...asKey(issue(org, secret, { ...input, kind: 'key', name: secret.slice(0, 12) })), secret };
}

export function createSmtp(org: Org): WithSecret<RelaySmtpCredential> {
  const [name, secret] = [`smtp-${randomBytes(5).toString('hex')}`, newToken()];
  const about = { kind: 'smtp' as const, name, label: '', scopes: ['send' as const], allowIps: [] };
  return { ...asSmtp(issue(org, `${name}:${secret}`, about)), secret };
}

const find = (org: Org, id: string, kind: Credential['kind']) =>
  credentials(org).need(id, 'This credential does not exist.', (one) => one.kind === kind);

export function patchKey(org: Org, id: string, changes: output<typeof patchRelayKeySchema>) {
  const before = find(org, id, 'key');
  credentials(org).put({ ...before, ...onNewest(before, changes) });
}

export function revoke(org: Org, id: string, kind: Credential['kind'], step?: object) {
  const credential = find(org, id, kind);
  const { label, scopes } = credential;
  checkSeen({ label, scopes }, step);
  credentials(org).put({ ...credential, revokedAt: credential.revokedAt ?? now().toISOString() });
}

/** Admits whoever sends mail: a program with a key or with an SMTP credential, or somebody who tries it out in the app. */
export function admitSender(store: Store, { authorization, ip, isReading }: Credentials) {
  const [scheme = '', value = ''] = authorization.split(' ');
  const shown = scheme.toLowerCase() === 'basic' ? Buffer.from(value, 'base64').toString() : value;
  const found = store.published(CREDENTIAL, digest(shown));
  if (!found) {
    if (scheme.toLowerCase() === 'basic' || value.startsWith(KEY)) refuse(401, 'This credential is not known.');
    const person = whoHolds(store, value);
    admit(person.user, 'relay');
    return person;
  }
  const credential = credentials(found.org).need(found.id, 'This credential does not exist.');
  const { revokedAt, scopes, allowIps } = credential;
  if (revokedAt) refuse(401, 'This credential has been revoked.');
  if (isSwitchedOff(found.org, 'relay')) refuse(403, 'Your organization has switched Relay off.');
  if (!scopes.includes(isReading ? 'read' : 'send'))
    refuse(403, `This credential may not ${isReading ? 'read' : 'send'}.`);
  if (allowIps.length > 0 && !allowIps.includes(ip.replace('::ffff:', '')))
    refuse(403, `This credential may not be used from ${ip}.`);
  return { org: found.org, user: credential };
}
