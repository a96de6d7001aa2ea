import { CATEGORY_ORDER, MODULES, type ModuleDef } from './moduleCatalogue';

export { CATEGORY_ORDER, MODULES, type ModuleCategory, type ModuleDef, type ModuleSubmenu } from './moduleCatalogue';

/** The category whose modules every organisation has. */
export const CORE_CATEGORY = 'Core Applications';
export const ADMIN_CATEGORY = 'Admin';
export const OPTIONAL_CATEGORIES = CATEGORY_ORDER.filter((name) => name !== CORE_CATEGORY && name !== ADMIN_CATEGORY);
/** The earlier name of "Productivity". */
export const LEGACY_PRODUCTIVITY_CATEGORY = 'Files & Docs';

/** Categories that are switched on as a whole, and never assigned to people. */
export const SITE_SELECTION_CATEGORIES: readonly string[] = ['Website'];
/** Categories whose modules are switched on one by one. */
export const INDIVIDUAL_SELECTION_CATEGORIES: readonly string[] = ['Business Apps', 'Marketing'];

export const MODULE_BY_PREFIX: ReadonlyMap<string, ModuleDef> = new Map(MODULES.map((row) => [row.prefix, row]));
/** What the drawer calls a part of a module, for one whose parts share a screen. */
export function sectionLabel(prefix: string, path = '') {
  const { label, submenus = [] } = MODULE_BY_PREFIX.get(prefix) ?? {};
  return submenus.find((entry) => entry.path === path)?.label ?? label;
}
export const LIVE_MODULES = MODULES.filter(({ status }) => status === 'live');
export const NAV_MODULES = LIVE_MODULES.filter(({ hideFromNav }) => !hideFromNav);
export const ALL_PREFIXES = MODULES.map(({ prefix }) => prefix);

export const CORE_MODULE_KEYS = ['mail', 'chat', 'meet', 'contacts', 'drive', 'calendar', 'notes'] as const;
export const CORE_MODULES = CORE_MODULE_KEYS.map((key) => {
  const row = MODULES.find((module) => module.key === key);
  if (!row) throw new Error(`CORE_MODULE_KEYS references missing module: ${key}`);
  return row;
});

/** Modules that are switched on and assigned with another one. Tasks and issues have no row of their own. */
const MODULE_PARENT_BY_PREFIX: ReadonlyMap<string, string> = new Map([
  ['tasks', 'projects'],
  ['issues', 'projects'],
  ['goals', 'projects'],
  ['automation', 'projects'],
  ['docs', 'productivity'],
  ['sheets', 'productivity'],
  ['slides', 'productivity'],
  ['photos', 'productivity'],
]);

/** How a category is switched on. */
export function categorySelectionMode(category: string): 'site' | 'individual' | 'group' {
  if (SITE_SELECTION_CATEGORIES.includes(category)) return 'site';
  return INDIVIDUAL_SELECTION_CATEGORIES.includes(category) ? 'individual' : 'group';
}

export const isSiteSelectionCategory = (category: string) => categorySelectionMode(category) === 'site';

export const normalizeCategoryName = (category: string) =>
  category === LEGACY_PRODUCTIVITY_CATEGORY ? 'Productivity' : category;

export const isCoreCategory = (category: string) => category === CORE_CATEGORY;
export const isAdminCategory = (category: string) => category === ADMIN_CATEGORY;

export const isCoreModule = (keyOrPrefix: string) =>
  CORE_MODULES.some(({ key, prefix }) => key === keyOrPrefix || prefix === keyOrPrefix);

/** Whether everybody in the organisation has the modules of a category. */
const takesNoAssignment = (category: string) =>
  isCoreCategory(category) || isAdminCategory(category) || isSiteSelectionCategory(category);

/** The key under which people are assigned to a module, or null when everybody has it. */
export function assignmentModuleKey(key: string): string | null {
  const row = MODULES.find((module) => module.key === key);
  if (!row || isCoreModule(row.key) || takesNoAssignment(row.category)) return null;
  return MODULE_PARENT_BY_PREFIX.get(row.prefix) ?? row.key;
}

/** The keys that people can be assigned to in a category. */
export function assignableModuleKeys(category: string): string[] {
  const name = normalizeCategoryName(category);
  const keys = MODULES.filter((module) => module.category === name).map(({ key }) => assignmentModuleKey(key));
  return [...new Set(keys)].filter((key) => key !== null);
}

export type EnablementTarget = {
  requested: ModuleDef;
  /** The module whose switch governs the requested one. */
  knob: ModuleDef;
};

export function enablementTargetForPrefix(prefix: string): EnablementTarget | null {
  const parent = MODULE_BY_PREFIX.get(MODULE_PARENT_BY_PREFIX.get(prefix) ?? '');
  const requested = MODULE_BY_PREFIX.get(prefix) ?? parent;
  return requested ? { requested, knob: parent ?? requested } : null;
}

/** The categories that have modules, each with its modules: those of the navigation, or all. */
export function modulesByCategory({ liveOnly = true } = {}) {
  const source = liveOnly ? NAV_MODULES : MODULES;
  return CATEGORY_ORDER.map((category) => ({
    category,
    modules: source.filter((module) => module.category === category),
  })).filter(({ modules }) => modules.length > 0);
}
