import { randomUUID } from 'node:crypto';

import { changeOrganization, domains } from '../admin/organization';
import type { Org } from '../core/store';

export function fillProfile(org: Org) {
  changeOrganization(org, {
    name: 'Wickford',
    legalName: 'Wickford Lamps Ltd',
    industry: 'Lighting design',
    country: 'GB',
    address: '14 Harbour Street, Bristol',
    locale: 'en-GB',
    timezone: 'Europe/London',
    currency: 'GBP',
  });
  const own = [
    { domain: 'wickford.test', verified: true, isPrimary: true, mailDnsOk: true },
    { domain: 'wickfordlamps.test', verified: false, isPrimary: false },
  ];
  for (const domain of own) domains(org).put({ id: randomUUID(), ...domain });
}
