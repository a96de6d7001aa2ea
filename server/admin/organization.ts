import type { CustomHostname, Organization, OrgDomain } from '@/shared';

import type { Org } from '../core/store';

type Profile = Organization & { id: 'own' };

const profiles = (org: Org) => org.records<Profile>('organization');

const NEW: Profile = {
  id: 'own',
  name: 'Our organisation',
  legalName: null,
  industry: null,
  contactPhone: null,
  country: null,
  stateRegion: null,
  address: null,
  locale: 'en',
  timezone: 'UTC',
  region: null,
  currency: 'USD',
  status: 'active',
};

/** Who the organisation is, and what it counts in. */
export const organizationOf = (org: Org): Organization => profiles(org).find('own') ?? NEW;

export const changeOrganization = (org: Org, changes: Partial<Organization>) =>
  profiles(org).put({ ...NEW, ...organizationOf(org), ...changes });

/** The domains that the organisation has named as its own. */
export const domains = (org: Org) => org.records<OrgDomain>('domain');

/** The addresses under which its apps are served. */
export const hostnames = (org: Org) => org.records<CustomHostname>('custom-hostname');
