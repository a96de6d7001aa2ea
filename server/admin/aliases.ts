import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { addUserAliasSchema } from '@/shared';

import { users } from '../core/session';
import type { Org, Store } from '../core/store';
import { aliases, newAddress } from './addresses';

const person = (org: Org, id: string) => users(org).need(id, 'This person is no longer in your organization.');

export const listAliases = (org: Org, userId: string) =>
  aliases(org)
    .where({ userId: person(org, userId).id })
    .map(({ id, email }) => ({ id, email }));

export function addAlias(store: Store, org: Org, id: string, input: output<typeof addUserAliasSchema>) {
  const email = newAddress(store, org, input.localPart, input.domainId);
  const alias = aliases(org).put({ id: randomUUID(), userId: person(org, id).id, email });
  return { id: alias.id, email };
}

export const removeAlias = (org: Org, userId: string, id: string) =>
  aliases(org).remove(aliases(org).need(id, 'This address no longer exists.', (alias) => alias.userId === userId).id);
