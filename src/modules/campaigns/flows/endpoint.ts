import { API_URL } from '@/api/config';
import { useAuthStore } from '@/session/auth.store';
import type { SignupForm } from '@/shared/marketing';

/** The address to which the page of a form posts, or nothing where that is not known. */
export const formEndpoint = (orgId?: string | null, formId?: string, api = API_URL) =>
  orgId && formId ? `${api.replace(/\/$/, '')}/marketing/public/${orgId}/forms/${formId}` : '';

/** Gives the address of each form. The server's own word counts first. */
export function useEndpointOf() {
  const orgId = useAuthStore((s) => s.user?.orgId);
  return ({ id, endpoint }: Pick<SignupForm, 'id' | 'endpoint'>) => endpoint || formEndpoint(orgId, id);
}
