import { randomUUID } from 'node:crypto';

import type { DnsRecordHint, OrgDomain } from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org, Store } from '../core/store';
import { digest } from '../core/tokens';
import { announceRecords, arePublished, forgetRecords } from '../dns/records';
import { aliases, groups } from './addresses';
import { domains, hostnames } from './organization';

/** The record that proves a domain. Only the organisation that is to own the domain finds this text there. */
const proofOf = (org: Org, { domain }: OrgDomain): DnsRecordHint => ({
  type: 'TXT',
  host: `_quorvane.${domain}`,
  value: `quorvane-verification=${digest(`${org.id} ${domain}`).slice(0, 32)}`,
  note: 'Proves that the domain is yours.',
});

const mailRecords = ({ domain }: OrgDomain): DnsRecordHint[] => [
  {
    type: 'MX',
    host: domain,
    value: `mail.${PLATFORM_EMAIL_DOMAIN}`,
    priority: 10,
    note: 'Brings mail for this domain to your people.',
  },
  {
    type: 'TXT',
    host: domain,
    value: `v=spf1 include:_spf.${PLATFORM_EMAIL_DOMAIN} ~all`,
    note: 'Says that your mail may come from here.',
  },
  {
    type: 'CNAME',
    host: `quorvane._domainkey.${domain}`,
    value: `${domain.replaceAll('.', '-')}._domainkey.${PLATFORM_EMAIL_DOMAIN}`,
    note: 'Holds the key that signs your mail.',
  },
];

const recordsOf = (org: Org, domain: OrgDomain) => [proofOf(org, domain), ...mailRecords(domain)];

const find = (org: Org, id: string) => domains(org).need(id, 'This domain is no longer on your list.');

/** The domain as people see it. Once somebody has checked its mail, the state of that follows the published records. */
const viewDomain = (store: Store, domain: OrgDomain): OrgDomain => ({
  ...domain,
  mailDnsOk: domain.mailDnsOk == null ? null : arePublished(store, mailRecords(domain)),
});

export const listDomains = (store: Store, org: Org) =>
  domains(org)
    .all()
    .map((domain) => viewDomain(store, domain));

const isTaken = (store: Store, org: Org, domain: string) =>
  (store.published('domain', domain)?.org.id ?? org.id) !== org.id;

export function checkFree(store: Store, org: Org, domain: string) {
  if (isTaken(store, org, domain)) refuse(409, `${domain} belongs to another organization.`);
}

export function addDomain(store: Store, org: Org, name: string): OrgDomain {
  checkFree(store, org, name);
  if (domains(org).where({ domain: name }).length > 0) refuse(409, `${name} is on your list already.`);
  const domain = { id: randomUUID(), domain: name, verified: false, isPrimary: false };
  announceRecords(store, name, recordsOf(org, domain));
  return viewDomain(store, domains(org).put(domain));
}

/** The DNS records to publish. They are announced anew, since another organisation may have removed them with the domain. */
export function domainRecords(store: Store, org: Org, id: string) {
  const domain = find(org, id);
  const records = recordsOf(org, domain);
  if (!isTaken(store, org, domain.domain)) announceRecords(store, domain.domain, records);
  return { records };
}

/** Looks for the record that proves the domain, and for those that its mail needs. What was proven stays so. */
export function verifyDomain(store: Store, org: Org, id: string): OrgDomain {
  const domain = find(org, id);
  checkFree(store, org, domain.domain);
  const verified = domain.verified || arePublished(store, [proofOf(org, domain)]);
  if (verified) org.publish('domain', domain.domain, id);
  return viewDomain(store, domains(org).put({ ...domain, verified, mailDnsOk: false }));
}

export function setPrimaryDomain(org: Org, id: string) {
  if (!find(org, id).verified) refuse(409, 'Verify this domain first.');
  for (const domain of domains(org).all()) domains(org).put({ ...domain, isPrimary: domain.id === id });
}

export function removeDomain(store: Store, org: Org, id: string, step: object) {
  const { domain, ...about } = find(org, id);
  checkSeen({ verified: about.verified }, step);
  if (about.isPrimary) refuse(409, 'Make another domain the primary one first.');
  const addresses = [...users(org).all(), ...aliases(org).all(), ...groups(org).all()].map(({ email }) => email);
  const served = hostnames(org).all();
  if (
    addresses.some((email) => email.endsWith(`@${domain}`)) ||
    served.some(({ hostname }) => hostname.endsWith(`.${domain}`))
  )
    refuse(409, `${domain} is in use: people, email groups or custom URLs have their addresses there.`);
  const own = { domain, ...about };
  forgetRecords(store, isTaken(store, org, domain) ? [proofOf(org, own)] : recordsOf(org, own));
  org.withdraw('domain', domain);
  domains(org).remove(id);
}
