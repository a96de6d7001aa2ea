import { apiClient } from '@/api/client';

export async function findPage(portalId: string, id: string) {
  const pages = await apiClient.portalPages(portalId);
  const page = pages.find((one) => one.id === id);
  if (!page) throw new Error('This page is no longer in the portal.');
  return page;
}
