import { hasModule } from '@/shared/session';

import { useAuthStore } from './auth.store';

/** Whether the signed-in person may open the module with this key. */
export const useHasModule = (key: string) => useAuthStore(({ user }) => user !== null && hasModule(user, key));
