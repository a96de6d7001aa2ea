import { useAuthStore } from './auth.store';

/**
 * Why the signed-in person may not do something, such as "mail.outside", or null. The screen says it before they have
 * worked for nothing.
 */
export const useRefusal = (permission: string) => useAuthStore(({ user }) => user?.refusals?.[permission] ?? null);

/**
 * Why the person may not write to one of these addresses, or null. A half-typed one may become one of the
 * organisation's own.
 */
export function useOutsideRefusal(emails: string[]) {
  const refusal = useRefusal('mail.outside');
  const ownDomains = useAuthStore(({ user }) => user?.ownDomains);
  const isOwn = (email: string) => ownDomains?.some((domain) => domain.startsWith(email.split('@')[1] ?? ''));
  return emails.every(isOwn) ? null : refusal;
}
