import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { addUserAliasSchema, SessionUser } from '@/shared';

import { users } from '../core/session';
import type { Org, Store } from '../core/store';
import { aliases, newAddress } from './addresses';
import { changeable } from './people';

const person = (org: Org, id: string) => users(org).need(id, 'This person is no longer in your organization.');

export const listAliases = (org: Org, userId: string) =>
  aliases(org)
    .where({ userId: person(org, userId).id })
    .map(({ id, email }) => ({ id, email }));

export function addAlias(
  store: Store,
  org: Org,
  by: SessionUser,
  id: string,
  input: output<typeof addUserAliasSchema>,
) {
  const { id: userId } = changeable(org, by, id);
  const email = newAddress(store, org, input.localPart, input.domainId);
  const alias = aliases(org).put({ id: randomUUID(), userId, email });
  return { id: alias.id, email };
}

/** Removes a further address. Whoever takes it next reads what still comes to it. */
export function removeAlias(org: Org, by: SessionUser, personId: string, id: string) {
  const { id: userId } = changeable(org, by, personId);
  aliases(org).remove(aliases(org).need(id, 'This address no longer exists.', (alias) => alias.userId === userId).id);
}
