import { isAdminUser, memberName, type SessionUser } from '@/shared';

import { accessibleModuleKeys } from './access';
import { refuse } from './refusals';
import { type Person, users, worksHere } from './session';
import type { Org } from './store';

/** The person whom a request names, if they are of the organisation. */
export const needPerson = (org: Org, id: string, isMeant?: (person: Person) => boolean) =>
  users(org).need(id, 'This person is not in your organization.', isMeant);

/** An owner, or an administrator where there is none. */
export function findHead(org: Org): Person | undefined {
  const people = users(org).all().filter(worksHere);
  return people.find(({ roles }) => roles.includes('owner')) ?? people.find(({ roles }) => isAdminUser(roles));
}

/** In whose name the organisation speaks. */
export const headOf = (org: Org): Person => findHead(org) ?? refuse(409, 'Nobody runs this organization.');

/** Who takes over what somebody leaves in a module: their heir, or a colleague where the heir could not open it. */
export function successorIn(org: Org, heir: SessionUser, module: string): SessionUser {
  const colleagues = [heir, ...users(org).all().filter(worksHere)];
  return colleagues.find((person) => accessibleModuleKeys(org, person).includes(module)) ?? heir;
}

/** What somebody is called. Undefined once they have left. */
export function personName(org: Org, id: string) {
  const person = users(org).find(id);
  return person && memberName(person);
}

/** The name beside what outlasts a person, such as their pages. Where it was kept, it is still given. */
export const ownerName = (org: Org, id: string, kept = 'Somebody who has left') => personName(org, id) ?? kept;
