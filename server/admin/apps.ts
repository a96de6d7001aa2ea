import type { output } from 'zod';

import {
  assignmentModuleKey,
  CORE_CATEGORY,
  categorySelectionMode,
  isCoreCategory,
  MODULES,
  normalizeCategoryName,
  OPTIONAL_CATEGORIES,
  type ProductCategory,
  type SessionUser,
  type setModuleUsersSchema,
} from '@/shared';
import { byId } from '@/shared/basics/lists';

import { modulePeople, switchOf } from '../core/access';
import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';

const rowsOf = (category: string) => MODULES.filter((module) => module.category === category);

/** The catalogue as the organisation has it: what is on, and who uses it. */
export function listCategories(org: Org): ProductCategory[] {
  const known = byId(modulePeople(org).all());
  return [CORE_CATEGORY, ...OPTIONAL_CATEGORIES].map((category) => {
    const core = isCoreCategory(category);
    const modules = rowsOf(category).map(({ key, label, status }) => {
      const module = known.get(switchOf(key));
      return {
        key,
        label,
        status,
        enabled: core || (module !== undefined && !module.isOff),
        userIds: module?.userIds ?? [],
      };
    });
    return {
      category,
      core,
      enabled: modules.some(({ enabled }) => enabled),
      selectionMode: categorySelectionMode(category),
      modules,
      moduleLabels: modules.map(({ label }) => label),
    };
  });
}

/** Switches an app on or off. Its people keep it meanwhile; one that nobody has yet goes to whoever switches it on. */
function turn(org: Org, user: SessionUser, key: string, on: boolean) {
  const { userIds } = modulePeople(org).find(key) ?? { userIds: [] };
  const isNew = on && userIds.length === 0 && assignmentModuleKey(key) !== null;
  modulePeople(org).put({ id: key, userIds: isNew ? [user.id] : userIds, isOff: !on });
}

export function setCategory(org: Org, user: SessionUser, name: string, on: boolean) {
  const category = normalizeCategoryName(name);
  if (isCoreCategory(category)) refuse(409, 'Core apps are always on.');
  if (!OPTIONAL_CATEGORIES.some((one) => one === category)) refuse(404, 'This category does not exist.');
  for (const key of new Set(rowsOf(category).map((module) => switchOf(module.key)))) turn(org, user, key, on);
  return listCategories(org);
}

/** An app that can be switched by itself. */
function optional(moduleKey: string) {
  const module = MODULES.find(({ key }) => key === moduleKey) ?? refuse(404, 'This app does not exist.');
  if (!OPTIONAL_CATEGORIES.some((one) => one === module.category)) refuse(409, `${module.label} is always on.`);
  return switchOf(module.key);
}

export function setModule(org: Org, user: SessionUser, moduleKey: string, on: boolean) {
  turn(org, user, optional(moduleKey), on);
  return listCategories(org);
}

/** Chooses who uses an app. Somebody who has left meanwhile is passed over. */
export function setModuleUsers(org: Org, input: output<typeof setModuleUsersSchema>) {
  const id = assignmentModuleKey(optional(input.moduleKey)) ?? refuse(409, 'Everybody has this app.');
  const { isOff, userIds: before } = modulePeople(org).find(id) ?? { isOff: true, userIds: [] };
  const { userIds } = onNewest({ userIds: before }, input);
  const people = [...new Set(userIds)].filter((userId) => users(org).find(userId));
  modulePeople(org).put({ id, userIds: people, isOff });
  return listCategories(org);
}
