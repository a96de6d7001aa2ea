import { apiClient } from '@/api/client';

import { useAuthStore } from './auth.store';

/** Loads again what the signed-in person may open, so that the drawer follows. Nobody else gets the answer. */
export async function refreshSession() {
  const user = await apiClient.me().catch(() => null);
  const before = useAuthStore.getState().user;
  const isNews = user?.id === before?.id && JSON.stringify(user) !== JSON.stringify(before);
  if (isNews) useAuthStore.setState({ user });
}
