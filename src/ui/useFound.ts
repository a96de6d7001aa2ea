import { useLoaded } from './useLoaded';
import { useSettled } from './useSettled';

/** Search as you type: what the server finds for a typed text; the key names the search. While people type on, the last answer stays. */
export function useFound<Item>(
  key: readonly [module: string, ...about: string[]],
  text: string,
  find: (q: string) => Promise<Item[]>,
  fallback?: string,
) {
  const typed = text.trim();
  const q = useSettled(typed);
  const { data, error, isWaiting, reload } = useLoaded([...key, q], async () => (q ? find(q) : []), fallback, {
    stays: true,
  });
  return {
    found: (typed && data) || [],
    error: typed ? error : null,
    /** Whether there may be more, of which the server has not told yet. */
    isSearching: typed !== q || isWaiting,
    reload,
  };
}
