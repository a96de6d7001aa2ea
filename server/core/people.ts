import { memberName } from '@/shared';

import { users } from './session';
import type { Org } from './store';

/** What somebody is called. Nobody, once they have left. */
export function personName(org: Org, id: string) {
  const person = users(org).find(id);
  return person && memberName(person);
}

/** The same for what outlasts the person, such as their pages. */
export const ownerName = (org: Org, id: string) => personName(org, id) ?? 'Somebody who has left';
