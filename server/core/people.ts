import { users } from './session';
import type { Org } from './store';

/** What somebody is called. Nobody, once they have left. */
export function personName(org: Org, id: string) {
  const person = users(org).find(id);
  return person?.fullName || person?.email;
}
