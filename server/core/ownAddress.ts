import type { SessionUser } from '@/shared';

import type { Org } from './store';

type Address = { id: 'own'; address: string };

const shown = (org: Org) => org.records<Address>('own-address');

const LOCAL = `http://localhost:${process.env.PORT ?? 4000}`;

/**
 * Where people reach this server: for all links that others get, in letters, in events or for programs. It is a setting,
 * or what an owner has signed in at. Whoever asks for something could name any address.
 */
export const ownAddress = (org: Org) =>
  process.env.QUORVANE_ADDRESS?.replace(/\/$/, '') || shown(org).find('own')?.address || LOCAL;

export function noteAddress(org: Org, { roles }: SessionUser, address: string) {
  if (roles.includes('owner') && shown(org).find('own')?.address !== address) shown(org).put({ id: 'own', address });
}
