import { useState } from 'react';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import type { ChatMessage } from '@/shared/chat';
import { sayFound } from '@/ui/lists/sayFound';
import { latestOnly } from '@/ui/loading/latestOnly';

/** Finds messages by their words. A newer question drops the answer to the one before. */
export function useMessageSearch(spaceId?: string) {
  const [found, setFound] = useState<ChatMessage[] | null>(null);
  const [searching, setSearching] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [start] = useState(latestOnly);

  const search = async (query: string) => {
    const isNewest = start();
    setSearching(true);
    setError(null);
    try {
      const messages = await apiClient.searchChat(query, spaceId);
      if (isNewest()) {
        setFound(messages);
        sayFound(messages.length);
      }
    } catch (failure) {
      if (isNewest()) setError(getApiErrorMessage(failure, 'Search failed.'));
    }
    if (isNewest()) setSearching(false);
  };
  return { found, searching, error, search };
}
