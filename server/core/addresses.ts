import type { Org, Store } from './store';

/** Keeps an address for its organisation, so that nobody else answers under the links that people have. */
export const reserveAddress = (org: Org, kind: string, key: string) => org.publish(kind, key, '');

/** Whether another record holds this address already. */
export function isTaken(store: Store, org: Org, kind: string, key: string, id = '') {
  const owner = store.published(kind, key);
  return owner !== undefined && (owner.org.id !== org.id || !['', id].includes(owner.id));
}
