import { useSettled } from '@/ui/loading/useSettled';

/**
 * Whether a row has left its list a moment ago, so that the next one has moved under the finger. Until that settles,
 * rows take no tap: people who tap again, because nothing seemed to happen, mean the first one.
 */
export function useRowLeft(count = 0): boolean {
  return count < useSettled(count, 500);
}
