import { assignmentModuleKey, isAdminCategory, isAdminUser, isCoreModule, MODULES, type SessionUser } from '@/shared';

import { refuse } from './refusals';
import type { Org } from './store';

/** Who may use a module that not everybody has. The id is the module's key. */
type ModulePeople = { id: string; userIds: string[] };
export const modulePeople = (org: Org) => org.records<ModulePeople>('module-people');

export function accessibleModuleKeys(org: Org, { id, roles }: Pick<SessionUser, 'id' | 'roles'>): string[] {
  const assigned = modulePeople(org)
    .all()
    .filter(({ userIds }) => userIds.includes(id))
    .map((module) => module.id);
  return MODULES.filter(
    ({ key, category }) =>
      isCoreModule(key) ||
      assigned.includes(assignmentModuleKey(key) ?? '') ||
      (isAdminCategory(category) && isAdminUser(roles)),
  ).map(({ key }) => key);
}

/** Lets somebody into a module, or says which one it is that they have not been given. */
export function admit({ accessibleModuleKeys }: SessionUser, module: string) {
  if (accessibleModuleKeys?.includes(module) ?? true) return;
  const label = assignmentModuleKey(module) && MODULES.find(({ key }) => key === module)?.label;
  refuse(
    403,
    label
      ? `You are not assigned to ${label}.`
      : 'You do not have access to this part of the suite. Ask an administrator.',
  );
}
