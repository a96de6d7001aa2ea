import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type addCustomHostnameSchema,
  type CustomHostname,
  type DnsRecordHint,
  type MappableModule,
  MODULES,
  type SessionUser,
} from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import { admit } from '../core/access';
import { now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { announceRecords, arePublished, forgetRecords } from '../dns/records';
import { websites } from '../site/websites';
import { domains, hostnames, type StoredHostname } from './organization';

/** The apps that people outside the organisation visit. */
const MAPPABLE = ['mail', 'site', 'shop', 'bookings', 'forms', 'support', 'portal'];

export const mappableModules = (): MappableModule[] =>
  MAPPABLE.flatMap((key) => MODULES.filter((module) => module.key === key)).map(({ key, label }) => ({ key, label }));

/** How long it takes to issue a certificate. */
const CERTIFICATE_TIME = 8000;

const recordOf = ({ hostname, cnameTarget }: CustomHostname): DnsRecordHint => ({
  type: 'CNAME',
  host: hostname,
  value: cnameTarget,
});

/** A certificate follows some seconds after the DNS is right. None is issued or renewed once the record is gone. */
function viewHostname(store: Store, { verifiedAt, ...hostname }: StoredHostname): CustomHostname {
  const isIssued = verifiedAt !== undefined && now().getTime() >= Date.parse(verifiedAt) + CERTIFICATE_TIME;
  const certStatus = !isIssued ? 'pending' : arePublished(store, [recordOf(hostname)]) ? 'active' : 'failed';
  return { ...hostname, certStatus };
}

/** All addresses, the newest first. */
export const listHostnames = (store: Store, org: Org) =>
  hostnames(org)
    .all()
    .reverse()
    .map((hostname) => viewHostname(store, hostname));

/** Whoever runs the store may set the store's address. All other addresses belong to the administration. */
function checkRight(org: Org, user: SessionUser, moduleKey: string) {
  if (moduleKey === 'shop' && user.accessibleModuleKeys?.includes('shop')) return;
  admit(org, user, 'admin');
  checkPermission(org, user, 'domains.manage');
}

function own(org: Org, user: SessionUser, id: string) {
  const hostname = hostnames(org).need(id, 'This address is no longer on your list.');
  checkRight(org, user, hostname.moduleKey);
  return hostname;
}

export function addHostname(
  store: Store,
  org: Org,
  user: SessionUser,
  { hostname, moduleKey, resourceId = null }: output<typeof addCustomHostnameSchema>,
): CustomHostname {
  checkRight(org, user, moduleKey);
  if (!MAPPABLE.includes(moduleKey)) refuse(400, 'This app has no address of its own.');
  if (moduleKey === 'site' && !websites(org).find(resourceId ?? '')) refuse(400, 'Select a website for this address.');
  if (moduleKey === 'shop' && !resourceId) refuse(400, 'Create a Marketplace store before mapping a hostname.');
  if (
    !domains(org)
      .where({ verified: true })
      .some(({ domain }) => hostname.endsWith(`.${domain}`))
  )
    refuse(409, 'Choose an address within one of your verified domains.');
  if (store.published('hostname', hostname)) refuse(409, `${hostname} is in use already.`);
  const added = hostnames(org).put({
    id: randomUUID(),
    hostname,
    moduleKey,
    resourceId,
    dnsVerified: false,
    certStatus: 'pending',
    cnameTarget: `apps.${PLATFORM_EMAIL_DOMAIN}`,
  });
  org.publish('hostname', hostname, added.id);
  announceRecords(store, hostname, [recordOf(added)]);
  return viewHostname(store, added);
}

export function verifyHostname(store: Store, org: Org, user: SessionUser, id: string): CustomHostname {
  const hostname = own(org, user, id);
  const dnsVerified = arePublished(store, [recordOf(hostname)]);
  const verifiedAt = dnsVerified ? (hostname.verifiedAt ?? now().toISOString()) : undefined;
  return viewHostname(store, hostnames(org).put({ ...hostname, dnsVerified, verifiedAt }));
}

export function removeHostname(store: Store, org: Org, user: SessionUser, id: string, step: object) {
  const hostname = own(org, user, id);
  checkSeen({ dnsVerified: hostname.dnsVerified }, step);
  org.withdraw('hostname', hostname.hostname);
  forgetRecords(store, [recordOf(hostname)]);
  hostnames(org).remove(id);
}
