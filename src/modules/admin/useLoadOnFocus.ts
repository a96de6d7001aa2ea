import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useAdminStore } from './admin.store';

/** Brings a list of the store up to date whenever its screen comes to the front. A list that is there is no reason to wait. */
export function useLoadOnFocus(load: 'loadUsers' | 'loadMailGroups' | 'loadRoles', known: number) {
  const [hasLoaded, setHasLoaded] = useState(false);
  const loading = useAdminStore((s) => s.loading);
  const refreshing = useAdminStore((s) => s.refreshing);
  const error = useAdminStore((s) => s.error);
  const bring = useAdminStore((s) => s[load]);
  useFocusEffect(
    // Another function would load again.
    useCallback(() => void bring().then(() => setHasLoaded(true)), [bring]),
  );
  return { loading: known === 0 && (loading || !hasLoaded), refreshing, error };
}
