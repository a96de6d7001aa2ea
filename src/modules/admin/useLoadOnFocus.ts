import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { keepFresh } from '@/ui/loading/keepFresh';

import { useAdminStore } from './admin.store';

/**
 * Loads a list of the store whenever its screen comes to the front. It keeps apart why loading and why an action has
 * failed: a list that is there is no reason to wait, and what could not be loaded is not empty.
 */
export function useLoadOnFocus(load: 'loadUsers' | 'loadMailGroups' | 'loadRoles', known: number) {
  const [hasLoaded, setHasLoaded] = useState(false);
  const loading = useAdminStore((s) => s.loading);
  const refreshing = useAdminStore((s) => s.refreshing);
  const error = useAdminStore((s) => s.error);
  const bring = useAdminStore((s) => s[load]);
  useFocusEffect(() => keepFresh(() => bring().then(() => setHasLoaded(true))));
  const isKnown = known > 0;
  return {
    loaded: { loading: !isKnown && (loading || !hasLoaded), refreshing, error: isKnown ? null : error },
    error: isKnown ? error : null,
  };
}
