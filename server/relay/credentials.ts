import { randomBytes, randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type {
  createRelayKeySchema,
  patchRelayKeySchema,
  RelayKey,
  RelaySmtpCredential,
  SessionUser,
  WithSecret,
} from '@/shared';

import { admit, isSwitchedOff } from '../core/access';
import { now } from '../core/clock';
import type { Credentials } from '../core/doors';
import { checkSeen, onNewest } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import { whoHolds } from '../core/session';
import type { Org, Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { type Maker, madeBy, makerOf } from './makers';

/** What a program shows of itself. Its secret is kept as a digest alone, by which the credential is found. */
type Credential = Maker &
  Omit<RelayKey, 'prefix' | 'madeBy'> & {
    kind: 'key' | 'smtp';
    /** The beginning of a key, or a user name. */
    name: string;
    allowIps: string[];
  };

const credentials = (org: Org) => org.records<Credential>('relay-credential');
const CREDENTIAL = 'relay-credential';
const KEY = 'qvr_';

const asKey = (org: Org, one: Credential): RelayKey => {
  const { id, name: prefix, label, scopes, revokedAt } = one;
  return { id, label, prefix, scopes, revokedAt, madeBy: makerOf(org, one) };
};
const asSmtp = (org: Org, one: Credential): RelaySmtpCredential => {
  const { id, name: username, revokedAt } = one;
  return { id, username, revokedAt, madeBy: makerOf(org, one) };
};

const list = (org: Org, kind: Credential['kind']) => credentials(org).where({ kind }, { descending: true });
export const listKeys = (org: Org) => list(org, 'key').map((one) => asKey(org, one));
export const listSmtp = (org: Org) => list(org, 'smtp').map((one) => asSmtp(org, one));

/** The credentials that somebody has made and that still work, by the names that the screens give them. */
export const credentialsOf = (org: Org, makerId: string) =>
  credentials(org)
    .where({ makerId, revokedAt: null })
    .map(({ label, name }) => label || name);

type New = Omit<Credential, 'id' | 'revokedAt' | keyof Maker>;

function issue(org: Org, by: SessionUser, shown: string, about: New) {
  const credential = credentials(org).put({ ...about, ...madeBy(by), id: randomUUID(), revokedAt: null });
  org.publish(CREDENTIAL, digest(shown), credential.id);
  return credential;
}

export function createKey(org: Org, by: SessionUser, input: output<typeof createRelayKeySchema>): WithSecret<RelayKey> {
  const secret = KEY + newToken();
  const key = issue(org, by, secret, { ...input, kind: 'key', name: secret.slice(0, 12) });
  return { ...asKey(org, key), secret };
}

export function createSmtp(org: Org, by: SessionUser): WithSecret<RelaySmtpCredential> {
  const [name, secret] = [`smtp-${randomBytes(5).toString('hex')}`, newToken()];
  const about = { kind: 'smtp' as const, name, label: '', scopes: ['send' as const], allowIps: [] };
  return { ...asSmtp(org, issue(org, by, `${name}:${secret}`, about)), secret };
}

const find = (org: Org, id: string, kind: Credential['kind']) =>
  credentials(org).need(id, 'This credential does not exist.', (one) => one.kind === kind);

export function patchKey(org: Org, by: SessionUser, id: string, input: output<typeof patchRelayKeySchema>) {
  const before = find(org, id, 'key');
  const { label = before.label, ...reach } = onNewest(before, input);
  if (Object.keys(reach).length > 0) checkPermission(org, by, 'mail.outside'); // It may send from then on.
  credentials(org).put({ ...before, label, ...reach });
}

export function revoke(org: Org, id: string, kind: Credential['kind'], step: object) {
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
    admit(person.org, person.user, 'relay');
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
