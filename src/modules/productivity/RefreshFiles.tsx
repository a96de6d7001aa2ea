import { useIsFetching } from '@tanstack/react-query';

import { queryClient } from '@/ui/loading/queryClient';
import { RefreshButton } from '@/ui/RefreshButton';

const SHOWN = { queryKey: ['productivity'], type: 'active' } as const;

/** Loads the open list of files again in browsers, where nobody can pull it down. */
export const RefreshFiles = () => (
  <RefreshButton
    refreshing={useIsFetching(SHOWN, queryClient) > 0}
    onPress={() => void queryClient.refetchQueries(SHOWN)}
  />
);
