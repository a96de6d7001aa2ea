import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

import { currencyChoices } from './profile';

/** Asks for the organisation, and for currencies, domains and people, which may be missing. */
async function askOrganization() {
  const [organization, stats, categories, currencies, domains, users] = await Promise.all([
    apiClient.adminGetOrganization(),
    apiClient.adminOrgStats(),
    apiClient.adminListCategories(),
    apiClient.adminListCurrencies().catch(() => []),
    apiClient.adminListDomains().catch(() => []),
    apiClient.adminListUsers().catch(() => []),
  ]);
  return {
    organization,
    stats,
    categories,
    currencies: currencyChoices(currencies, organization.currency),
    domain: (domains.find(({ isPrimary }) => isPrimary) ?? domains[0])?.domain,
    /** The people who can be given an app. */
    people: users.filter(({ status }) => status !== 'disabled'),
  };
}
export type Overview = Awaited<ReturnType<typeof askOrganization>>;

/** All that the organisation's screen shows, and the way to show what an action has changed. */
export function useOrganization() {
  const loaded = useLoaded(['admin', 'organization'], askOrganization, 'Could not load the organization.');
  return {
    ...loaded,
    change: (changes: Partial<Overview>) => loaded.show((overview) => overview && { ...overview, ...changes }),
  };
}
