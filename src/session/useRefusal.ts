import { useAuthStore } from './auth.store';

/** Why the signed-in person may not do something, such as "mail.outside", or null. It stands there before they have worked for nothing. */
export const useRefusal = (permission: string) => useAuthStore(({ user }) => user?.refusals?.[permission] ?? null);
