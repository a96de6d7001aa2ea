import type { DnsRecordHint } from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import type { Org, Store } from '../core/store';
import { announceRecords, arePublished, forgetRecords } from '../dns/records';
import { needPortal, portals, type StoredPortal } from './records';

const TARGET = `apps.${PLATFORM_EMAIL_DOMAIN}`;

const recordOf = (domain: string): DnsRecordHint => ({ type: 'CNAME', host: domain.toLowerCase(), value: TARGET });

type Hostname = Pick<StoredPortal, 'domain' | 'domainStatus' | 'domainDetail'>;

export const NO_HOSTNAME: Hostname = { domain: '', domainStatus: 'unchecked', domainDetail: '' };

/** Gives up a portal's hostname. The record stays where another portal or the administration has the same name. */
export function dropHostname(store: Store, { id, domain }: StoredPortal) {
  const name = domain.toLowerCase();
  const isShared = store
    .inAllOrgs<StoredPortal>('portal', Number.MAX_SAFE_INTEGER)
    .some((other) => other.id !== id && other.domain.toLowerCase() === name);
  if (name && !isShared && !store.published('hostname', name)) forgetRecords(store, [recordOf(name)]);
}

/** Puts another hostname in the place of a portal's own. It counts as unchecked until somebody has it checked. */
export function changeHostname(store: Store, before: StoredPortal, domain: string): Partial<Hostname> {
  if (domain === before.domain) return {};
  dropHostname(store, before);
  if (!domain) return NO_HOSTNAME;
  announceRecords(store, domain.toLowerCase(), [recordOf(domain)]);
  const domainDetail = `Publish a CNAME record that leads from ${domain} to ${TARGET}, then check it here.`;
  return { domain, domainStatus: 'unchecked', domainDetail };
}

export function checkHostname(store: Store, org: Org, id: string) {
  const portal = needPortal(org, id);
  const { domain } = portal;
  if (!domain) return { detail: 'Save a custom hostname first.' };
  const isFound = arePublished(store, [recordOf(domain)]);
  const detail = isFound ? `${domain} leads to ${TARGET}.` : `No CNAME record leads from ${domain} to ${TARGET} yet.`;
  portals(org).put({ ...portal, domainStatus: isFound ? 'found' : 'missing', domainDetail: detail });
  return { detail };
}
