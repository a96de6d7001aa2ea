import { apiClient } from '@/api/client';

/** All specifications of a portal, and the newest one whole. */
export async function loadReference(portalId: string) {
  const specs = await apiClient.portalSpecs(portalId);
  return { specs, newest: specs[0] && (await apiClient.portalSpec(specs[0].id)) };
}
