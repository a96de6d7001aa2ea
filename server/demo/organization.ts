import { changeAccount } from '../admin/billing';
import { addDomain, setPrimaryDomain, verifyDomain } from '../admin/domains';
import { startBilling } from '../admin/invoices';
import { changeOrganization } from '../admin/organization';
import type { Org, Store } from '../core/store';
import { publishDomain } from '../dns/records';
import { domainOf } from '../mail/addresses';

/** An organisation that has just signed up: it has a name, a credit, and a domain of its own. */
export function foundOrganization(store: Store, org: Org, name: string, { email }: { email: string }) {
  changeOrganization(org, { name });
  changeAccount(org, { creditUsd: 20 });
  startBilling(org);
  const { id, domain } = addDomain(store, org, domainOf(email));
  publishDomain(store, domain);
  verifyDomain(store, org, id);
  setPrimaryDomain(org, id);
}

export function fillProfile(store: Store, org: Org) {
  changeOrganization(org, {
    legalName: 'Wickford Lamps Ltd',
    industry: 'Lighting design',
    contactPhone: '+44 117 496 0120',
    country: 'GB',
    address: '14 Harbour Street, Bristol',
    locale: 'en-GB',
    timezone: 'Europe/London',
    region: 'Europe',
    currency: 'GBP',
  });
  addDomain(store, org, 'wickfordlamps.test');
}
