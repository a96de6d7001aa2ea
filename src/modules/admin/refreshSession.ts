import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';

/** Asks anew what the signed-in person may open, so that the drawer follows at once. Nobody else gets the answer. */
export async function refreshSession() {
  const user = await apiClient.me().catch(() => null);
  if (user && user.id === useAuthStore.getState().user?.id) useAuthStore.setState({ user });
}
