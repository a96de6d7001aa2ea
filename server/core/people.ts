import { memberName } from '@/shared';

import { type Person, users } from './session';
import type { Org } from './store';

/** Whom a request names, if they are of the organisation. */
export const needPerson = (org: Org, id: string, isMeant?: (person: Person) => boolean) =>
  users(org).need(id, 'This person is not in your organization.', isMeant);

/** What somebody is called. Nobody, once they have left. */
export function personName(org: Org, id: string) {
  const person = users(org).find(id);
  return person && memberName(person);
}

/** The same for what outlasts the person, such as their pages. */
export const ownerName = (org: Org, id: string) => personName(org, id) ?? 'Somebody who has left';
