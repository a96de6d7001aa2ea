import { assignmentModuleKey, isAdminCategory, isAdminUser, isCoreModule, MODULES, type SessionUser } from '@/shared';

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
