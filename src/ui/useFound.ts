import { useIsFocused } from '@react-navigation/native';
import { keepPreviousData, useQuery } from '@tanstack/react-query';

import { queryClient } from './queryClient';
import { useSettled } from './useSettled';

/** Search as you type: what the server finds for a typed text; the key names the search. While people type on, the last answer stays. */
export function useFound<Item>(
  key: readonly [module: string, ...about: string[]],
  text: string,
  find: (q: string) => Promise<Item[]>,
): Item[] {
  const focused = useIsFocused();
  const typed = text.trim();
  const q = useSettled(typed);
  const { data = [] } = useQuery(
    {
      queryKey: [...key, q],
      queryFn: () => find(q),
      enabled: focused && q !== '',
      placeholderData: keepPreviousData,
    },
    queryClient,
  );
  return typed ? data : [];
}
