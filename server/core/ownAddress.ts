import type { SessionUser } from '@/shared';

import type { Org } from './store';
import { isLocalHost } from './thisMachine';

type Address = { id: 'own'; address: string };

const shown = (org: Org) => org.records<Address>('own-address');

const LOCAL = `http://localhost:${process.env.PORT || 4000}`;

/**
 * The address at which people reach this server, for all links that others get. It is a setting, or the one by which an
 * owner has come in, and never that of a request: whoever sends one could name any address.
 */
export const ownAddress = (org: Org) =>
  process.env.QUORVANE_ADDRESS?.replace(/\/$/, '') || shown(org).find('own')?.address || LOCAL;

/** How far an address leads: on this machine alone, in the office, or everywhere. */
const reachOf = (address: string) => (address.startsWith('https:') ? 3 : isLocalHost(address) ? 1 : address ? 2 : 0);

/** Keeps the address by which an owner has come in, unless it leads less far than the one before. */
export function noteAddress(org: Org, { roles }: SessionUser, address: string) {
  const known = shown(org).find('own')?.address ?? '';
  if (!roles.includes('owner') || known === address || reachOf(address) < reachOf(known)) return;
  org.afterwards(() => shown(org).put({ id: 'own', address })); // A full disk refuses only this note, and not the request.
}
