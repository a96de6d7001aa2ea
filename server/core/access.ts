import {
  assignmentModuleKey,
  enablementTargetForPrefix,
  hasModule,
  isAdminCategory,
  isAdminUser,
  isCoreModule,
  isSiteSelectionCategory,
  MODULES,
  type ModuleDef,
  memberName,
  type SessionUser,
} from '@/shared';
import { byId } from '@/shared/basics/lists';

import { refuse } from './refusals';
import type { Org } from './store';

/** A module that not everybody has, under its key: who may use it, and whether the organisation has switched it off. */
type ModulePeople = { id: string; userIds: string[]; isOff?: boolean };
export const modulePeople = (org: Org) => org.records<ModulePeople>('module-people');

/** The key under which a module is switched on. Documents go with Productivity. */
export const switchOf = (key: string) => enablementTargetForPrefix(key)?.knob.key ?? key;

/** Whether the organisation has switched a module off. What people outside reach of it rests as well. */
export const isSwitchedOff = (org: Org, module: string) => modulePeople(org).find(switchOf(module))?.isOff === true;

/** Whether a module is open to somebody, given its people. */
function isOpenTo({ id, roles }: Pick<SessionUser, 'id' | 'roles'>, { key, category }: ModuleDef, its?: ModulePeople) {
  if (isCoreModule(key)) return true;
  if (isAdminCategory(category)) return isAdminUser(roles);
  return its && !its.isOff && (isSiteSelectionCategory(category) || its.userIds.includes(id));
}

/** The keys of the modules that a person may open. Routes, the drawer and whoever asks what somebody has go by them. */
export function accessibleModuleKeys(org: Org, person: Pick<SessionUser, 'id' | 'roles'>): string[] {
  const modules = byId(modulePeople(org).all());
  const isOpen = (module: ModuleDef) => isOpenTo(person, module, modules.get(switchOf(module.key)));
  return MODULES.filter(isOpen).map(({ key }) => key);
}

/** The people to whom something in a module can be handed: those whom `needModule` would let pass. */
export function whoMayOpen<Person extends Colleague>(org: Org, key: string, people: Person[]): Person[] {
  const module = MODULES.find((one) => one.key === key);
  const its = modulePeople(org).find(switchOf(key));
  return people.filter((person) => person.status !== 'disabled' && module && isOpenTo(person, module, its));
}

export const labelOf = (module: string) => MODULES.find(({ key }) => key === module)?.label;

type Colleague = Pick<SessionUser, 'id' | 'roles' | 'email' | 'fullName'> & { status?: string };

const WHO_ASSIGNS = 'An admin assigns people in Admin → Organization.';

/** What people read of a module that the organisation has switched off, whoever is assigned to it. */
const offNote = (org: Org, module: string) =>
  isSwitchedOff(org, module) &&
  `${labelOf(module)} is switched off. An admin switches apps on in Admin → Organization.`;

/** Refuses to hand somebody something that they could not open. */
export function needModule(org: Org, person: Colleague, module: string) {
  if (person.status === 'disabled') refuse(400, `${memberName(person)} is disabled, and could not open this.`);
  if (accessibleModuleKeys(org, person).includes(module)) return;
  refuse(
    400,
    offNote(org, module) ||
      `${memberName(person)} is not assigned to ${labelOf(module)}, and could not open this. ${WHO_ASSIGNS}`,
  );
}

/** Lets somebody into a module, or says that it is switched off, or which one it is that they have not been given. */
export function admit(org: Org, user: SessionUser, module: string) {
  if (hasModule(user, module)) return;
  const label = assignmentModuleKey(module) && labelOf(module);
  const notAssigned = label
    ? `You are not assigned to ${label}. ${WHO_ASSIGNS}`
    : 'You do not have access to this part of the suite. Ask an administrator.';
  refuse(403, offNote(org, module) || notAssigned);
}
