import { useEffect } from 'react';

import { useAuthStore } from '@/session/auth.store';

import { useChatStore } from './store/chat.store';

/** Starts the chat with the first of its screens: whose it is, its cache, and the connection to the server. */
export function useChatSession() {
  const userId = useAuthStore((s) => s.user?.id);
  useEffect(() => {
    if (!userId) return;
    const { setCurrentUser, hydrateFromCache, bootstrapRealtime } = useChatStore.getState();
    void setCurrentUser(userId);
    void hydrateFromCache();
    bootstrapRealtime();
  }, [userId]);
}
