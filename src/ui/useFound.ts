import { keepPreviousData, useQuery } from '@tanstack/react-query';

import { queryClient } from './queryClient';
import { useSettled } from './useSettled';

/** What the server finds for a typed text; `what` names the search. While people type on, the last answer stays. */
export function useFound<Item>(what: string, text: string, find: (q: string) => Promise<Item[]>): Item[] {
  const typed = text.trim();
  const q = useSettled(typed);
  const { data = [] } = useQuery(
    { queryKey: [what, q], queryFn: () => find(q), enabled: q !== '', placeholderData: keepPreviousData },
    queryClient,
  );
  return typed ? data : [];
}
