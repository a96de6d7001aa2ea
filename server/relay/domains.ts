import { randomUUID } from 'node:crypto';

import { type DnsRecordHint, isPlatformSendingDomain, type RelayDomain } from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import { checkFree } from '../admin/domains';
import { now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { digest } from '../core/tokens';
import { announceRecords, arePublished, forgetRecords } from '../dns/records';
import { poolOf } from '../sending/pool';

type Stored = Pick<RelayDomain, 'id' | 'domain' | 'verifiedAt' | 'verifyNote'>;

const domains = (org: Org) => org.records<Stored>('relay-domain');

const IS_DOMAIN = /^(?=.{3,253}$)([a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z][a-z0-9-]{0,61}[a-z0-9]$/;

/**
 * The DNS records of a domain. They stand beside those of mailboxes, and each organisation has its own, so that none
 * takes away another's.
 */
function recordsOf(org: Org, domain: string): DnsRecordHint[] {
  const proof = digest(`relay ${org.id} ${domain}`).slice(0, 32);
  return [
    { type: 'TXT', host: `_quorvane-relay.${domain}`, value: `quorvane-relay=${proof}` },
    { type: 'CNAME', host: `relay._domainkey.${domain}`, value: `${proof}.keys.relay.${PLATFORM_EMAIL_DOMAIN}` },
    { type: 'CNAME', host: `bounces.${domain}`, value: `${proof}.bounces.relay.${PLATFORM_EMAIL_DOMAIN}` },
  ];
}

const viewDomain = (org: Org, stored: Stored): RelayDomain => ({
  ...stored,
  vmc: 'A logo beside your mail needs a mark certificate (VMC) of your own.',
  poolNote:
    poolOf(org).status === 'ready' ? 'Mail leaves from your dedicated IP.' : 'Mail leaves from the shared IP pool.',
  records: recordsOf(org, stored.domain),
});

const find = (org: Org, id: string) => domains(org).need(id, 'This domain is no longer on your list.');

export const listDomains = (org: Org) =>
  domains(org)
    .all()
    .map((domain) => viewDomain(org, domain));

export function addDomain(store: Store, org: Org, name: string): RelayDomain {
  if (!IS_DOMAIN.test(name)) refuse(400, `“${name}” is not a domain. Write it like mail.example.com.`);
  if (isPlatformSendingDomain(name)) refuse(409, `${name} belongs to the platform. Use a domain of your own.`);
  checkFree(store, org, name);
  if (domains(org).count({ domain: name }) > 0) refuse(409, `${name} is on your list already.`);
  announceRecords(store, name, recordsOf(org, name));
  return viewDomain(org, domains(org).put({ id: randomUUID(), domain: name, verifiedAt: null, verifyNote: '' }));
}

/** Looks for the DNS records. A verified domain stays so, and its note tells what has gone since. */
export function verifyDomain(store: Store, org: Org, id: string): RelayDomain {
  const domain = find(org, id);
  checkFree(store, org, domain.domain);
  const records = recordsOf(org, domain.domain);
  announceRecords(store, domain.domain, records);
  const missing = records.filter((record) => !arePublished(store, [record]));
  const verifiedAt = domain.verifiedAt ?? (missing.length > 0 ? null : now().toISOString());
  const verifyNote =
    missing.length > 0 ? `no record yet at ${missing.map(({ host }) => host).join(', ')}` : 'records found on /dns';
  return viewDomain(org, domains(org).put({ ...domain, verifiedAt, verifyNote }));
}

export function removeDomain(store: Store, org: Org, id: string, step: object) {
  const { domain, verifiedAt } = find(org, id);
  checkSeen({ verifiedAt }, step);
  forgetRecords(store, recordsOf(org, domain));
  domains(org).remove(id);
}

/** The domain that live mail leaves from: the first one that was verified. */
export const sendingDomain = (org: Org): string =>
  domains(org).where({}, { by: 'verifiedAt', from: '', limit: 1 })[0]?.domain ??
  refuse(409, 'Verify a sending domain first. Until then, messages can go to the sandbox.');
