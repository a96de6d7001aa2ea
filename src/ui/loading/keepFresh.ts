import { onForeground } from '@/platform/onForeground';

/** Loads now, and whenever the person or the network comes back, until the returned function is called. */
export function keepFresh(load: () => unknown): () => void {
  void load();
  return onForeground(load);
}
