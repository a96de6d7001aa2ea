import { useIsFetching } from '@tanstack/react-query';

import { queryClient } from '@/ui/queryClient';
import { RefreshButton } from '@/ui/RefreshButton';

const SHOWN = { queryKey: ['productivity'], type: 'active' } as const;

/** Asks anew for the list of files that is open, for browsers, where nobody pulls it down. */
export const RefreshFiles = () => (
  <RefreshButton
    refreshing={useIsFetching(SHOWN, queryClient) > 0}
    onPress={() => void queryClient.refetchQueries(SHOWN)}
  />
);
