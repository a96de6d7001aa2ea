import { API_URL } from '@/api/config';
import { useAuthStore } from '@/session/auth.store';
import type { SignupForm } from '@/shared/marketing';

/** Where the page of a form posts to, or nothing where that is not known. */
export const formEndpoint = (orgId?: string | null, formId?: string, api = API_URL) =>
  orgId && formId ? `${api.replace(/\/$/, '')}/marketing/public/${orgId}/forms/${formId}` : '';

/** The server's own word counts first. */
export function useEndpointOf() {
  const orgId = useAuthStore((s) => s.user?.orgId);
  return ({ id, endpoint }: Pick<SignupForm, 'id' | 'endpoint'>) => endpoint || formEndpoint(orgId, id);
}
