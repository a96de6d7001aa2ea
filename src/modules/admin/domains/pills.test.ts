import { expect, test } from 'vitest';

import type { CustomHostname, OrgDomain } from '@/shared/admin';

import { domainPills, hostnamePills } from './pills';

const labels = (pills: { label: string }[]) => pills.map(({ label }) => label).join(', ');

test.each([
  [{ isPrimary: true, verified: true, mailDnsOk: true }, 'Primary, Verified, Mail DNS OK'],
  [{ verified: true, mailDnsOk: false }, 'Verified, Mail DNS issues'],
  [{ verified: false, mailDnsOk: null }, 'Unverified'],
])('the domain %o is %s', (domain, text) => expect(labels(domainPills(domain as OrgDomain))).toBe(text));

test.each([
  [false, 'active', 'DNS pending, Cert active'],
  [false, 'pending', 'DNS pending, Cert pending'],
  [true, 'pending', 'DNS verified, Provisioning TLS, Cert pending'],
  [true, 'active', 'DNS verified, Cert active'],
  [true, 'failed', 'DNS verified, Cert failed'],
  [true, 'new', 'DNS verified, Cert pending'],
])('an address with DNS %s and certificate %s is %s', (dnsVerified, certStatus, text) =>
  expect(labels(hostnamePills({ dnsVerified, certStatus } as CustomHostname))).toBe(text),
);
