import type { AddCustomHostname } from '@/shared/requests';

/** An address that is being made. */
export type Address = { prefix: string; domain: string; moduleKey: string; websiteId: string };

export const NO_ADDRESS: Address = { prefix: '', domain: '', moduleKey: '', websiteId: '' };

export function hostnameOf({ prefix, domain }: Address) {
  const cleaned = prefix.trim().toLowerCase();
  return cleaned && domain ? `${cleaned}.${domain}` : '';
}

/** The request for an address, or what it lacks as a title and a sentence. */
export function readAddress(address: Address, storeId?: string): AddCustomHostname | [string, string] {
  const { moduleKey, websiteId } = address;
  const hostname = hostnameOf(address);
  if (!hostname || !moduleKey) return ['Custom URL', 'Prefix, domain, and app are required.'];
  if (moduleKey === 'site' && !websiteId) return ['Website', 'Select a website to map this hostname.'];
  if (moduleKey === 'shop' && !storeId) return ['Store', 'Create a Marketplace store before mapping a hostname.'];
  const resourceId = { site: websiteId, shop: storeId }[moduleKey] ?? null;
  return { hostname, moduleKey, mode: 'proxy', resourceId };
}
