import { type CustomHostname, countryByIso, type Organization, type OrgDomain } from '@/shared';

import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { CURRENCIES } from './currencies';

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

/** The organisation's profile, with the currency that it counts in. */
export const organizationOf = (org: Org): Organization => profiles(org).find('own') ?? NEW;

/** The code of a country, if there is one. */
export const needCountry = (code: string) =>
  countryByIso(code)?.iso2 ?? refuse(400, `There is no country “${code}”. Write it like DE or Germany.`);

/** Changes the profile. A currency that is no longer on offer can be kept, and not chosen. */
export function changeOrganization(org: Org, input: Partial<Organization>): Organization {
  const before = organizationOf(org);
  const changes = onNewest(before, input);
  const { currency = before.currency } = changes;
  if (currency !== before.currency && !CURRENCIES.some(({ code }) => code === currency))
    refuse(400, `There is no currency “${currency}”.`);
  const country = changes.country && { country: needCountry(changes.country) };
  const after = { ...NEW, ...before, ...changes, ...country, currency };
  try {
    new Intl.DateTimeFormat(after.locale, { timeZone: after.timezone });
  } catch {
    refuse(400, 'Write the language like en-GB and the time zone like Europe/London.');
  }
  return profiles(org).put(after);
}

/** The domains that the organisation has named as its own. */
export const domains = (org: Org) => org.records<OrgDomain>('domain');

/** Since when the DNS of an address has been right tells how far its certificate is. */
export type StoredHostname = CustomHostname & { verifiedAt?: string };

/** The addresses under which its apps are served. */
export const hostnames = (org: Org) => org.records<StoredHostname>('custom-hostname');
