import { apiClient } from '@/api/client';
import type { CustomHostname, OrgDomain } from '@/shared/admin';
import { replaced } from '@/shared/basics/lists';
import { useLoaded } from '@/ui/loading/useLoaded';

/** Asks for the domains, and for addresses and apps, which may be missing. */
async function askDomains() {
  const [domains, hostnames, modules] = await Promise.all([
    apiClient.adminListDomains(),
    apiClient.adminListCustomHostnames().catch(() => []),
    apiClient.adminMappableModules().catch(() => []),
  ]);
  return { domains, hostnames, modules };
}
type Shown = Awaited<ReturnType<typeof askDomains>>;

export function useDomains() {
  const { show, ...loaded } = useLoaded(['admin', 'domains'], askDomains, 'Could not load domains.');
  const change = (to: (shown: Shown) => Partial<Shown>) => show((shown) => shown && { ...shown, ...to(shown) });
  return {
    ...loaded,
    replaceDomain: (domain: OrgDomain) => change(({ domains }) => ({ domains: replaced(domains, domain) })),
    addHostname: (hostname: CustomHostname) => change(({ hostnames }) => ({ hostnames: [hostname, ...hostnames] })),
    replaceHostname: (hostname: CustomHostname) =>
      change(({ hostnames }) => ({ hostnames: replaced(hostnames, hostname) })),
    dropHostname: (id: string) => change(({ hostnames }) => ({ hostnames: hostnames.filter((one) => one.id !== id) })),
  };
}
