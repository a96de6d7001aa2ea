import type { CustomHostname, OrgDomain } from '@/shared/admin';

import type { PillTone } from '../kit';

type Shown = { label: string; tone: PillTone };

/** How far a domain is. Of its mail nothing is said before somebody has looked. */
export function domainPills({ isPrimary, verified, mailDnsOk }: OrgDomain): Shown[] {
  return [
    ...(isPrimary ? [{ label: 'Primary', tone: 'accent' } as const] : []),
    verified ? { label: 'Verified', tone: 'ok' } : { label: 'Unverified', tone: 'warn' },
    ...(mailDnsOk === true ? [{ label: 'Mail DNS OK', tone: 'ok' } as const] : []),
    ...(mailDnsOk === false ? [{ label: 'Mail DNS issues', tone: 'warn' } as const] : []),
  ];
}

const CERTIFICATES: Record<string, Shown> = {
  active: { label: 'Cert active', tone: 'ok' },
  failed: { label: 'Cert failed', tone: 'danger' },
};

export function hostnamePills({ dnsVerified, certStatus }: CustomHostname): Shown[] {
  const isProvisioning = dnsVerified && certStatus === 'pending';
  return [
    dnsVerified ? { label: 'DNS verified', tone: 'ok' } : { label: 'DNS pending', tone: 'warn' },
    ...(isProvisioning ? [{ label: 'Provisioning TLS', tone: 'warn' } as const] : []),
    CERTIFICATES[certStatus] ?? { label: 'Cert pending', tone: 'warn' },
  ];
}
