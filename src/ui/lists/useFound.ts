import { useLoaded } from '@/ui/loading/useLoaded';
import { useSettled } from '@/ui/loading/useSettled';

/** Search as you type: what the server finds for a typed text; the key names the search. While people type on, the last answer stays. */
export function useFound<Found>(
  key: readonly [module: string, ...about: string[]],
  text: string,
  find: (q: string) => Promise<Found>,
  fallback?: string,
) {
  const typed = text.trim();
  const q = useSettled(typed);
  const { data, error, isWaiting, reload } = useLoaded([...key, q], async () => (q ? find(q) : null), fallback, {
    stays: true,
  });
  return {
    found: (typed && data) || null,
    error: typed ? error : null,
    /** Whether the server may still find more. */
    isSearching: typed !== q || isWaiting,
    reload,
  };
}
