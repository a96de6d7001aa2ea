import { CORE_MODULES, MODULES, type ModuleDef, type ModuleSubmenu } from '@/shared/modules';

/** The menus of modules of which the phone has other screens than the catalogue names. */
const SUBMENUS: Record<string, ModuleSubmenu[]> = {
  productivity: [
    { label: 'Home', path: '', icon: 'Home', group: 'Productivity' },
    { label: 'Documents', path: 'docs', icon: 'FileText', group: 'Docs' },
    { label: 'Shared with me', path: 'docs/shared', icon: 'Users', group: 'Docs' },
    { label: 'Starred', path: 'docs/starred', icon: 'Star', group: 'Docs' },
    { label: 'Templates', path: 'docs/templates', icon: 'LayoutTemplate', group: 'Docs' },
    { label: 'Trash', path: 'docs/trash', icon: 'Trash2', group: 'Docs' },
    { label: 'Spreadsheets', path: 'sheets', icon: 'Table2', group: 'Sheets' },
    { label: 'Shared with me', path: 'sheets/shared', icon: 'Users', group: 'Sheets' },
    { label: 'Starred', path: 'sheets/starred', icon: 'Star', group: 'Sheets' },
    { label: 'Templates', path: 'sheets/templates', icon: 'LayoutTemplate', group: 'Sheets' },
    { label: 'Trash', path: 'sheets/trash', icon: 'Trash2', group: 'Sheets' },
    { label: 'Presentations', path: 'slides', icon: 'Presentation', group: 'Slides' },
    { label: 'Shared with me', path: 'slides/shared', icon: 'Users', group: 'Slides' },
    { label: 'Starred', path: 'slides/starred', icon: 'Star', group: 'Slides' },
    { label: 'Templates', path: 'slides/templates', icon: 'LayoutTemplate', group: 'Slides' },
    { label: 'Trash', path: 'slides/trash', icon: 'Trash2', group: 'Slides' },
    { label: 'Shared with me', path: 'shared', icon: 'Users', group: 'Everywhere' },
    { label: 'Starred', path: 'starred', icon: 'Star', group: 'Everywhere' },
    { label: 'Trash', path: 'trash', icon: 'Trash2', group: 'Everywhere' },
    { label: 'Photos', path: 'photos', icon: 'Image', group: 'Not built yet' },
  ],
  projects: [
    { label: 'Overview', path: '', icon: 'FolderKanban', group: 'Projects' },
    { label: 'My Work', path: 'mywork', icon: 'CheckSquare', group: 'Projects' },
    { label: 'Board', path: 'board', icon: 'LayoutDashboard', group: 'Projects' },
    { label: 'Timeline', path: 'timeline', icon: 'CalendarRange', group: 'Projects' },
    { label: 'Goals', path: 'goals', icon: 'Target', group: 'Goals' },
    { label: 'Flows', path: 'automation', icon: 'Workflow', group: 'Automation' },
    { label: 'Runs', path: 'automation/runs', icon: 'History', group: 'Automation' },
    { label: 'Templates', path: 'automation/templates', icon: 'LayoutTemplate', group: 'Automation' },
  ],
  crm: [
    { label: 'Pipeline', path: '', icon: 'LayoutDashboard', group: 'Sell' },
    { label: 'Contacts & accounts', path: 'people', icon: 'Users', group: 'Sell' },
    { label: 'Forecast', path: 'forecasts', icon: 'BarChart3', group: 'Sell' },
    { label: 'Leads', path: 'leads', icon: 'User', group: 'Engage' },
    { label: 'Import', path: 'import', icon: 'FileText', group: 'Setup' },
  ],
  marketing: [
    { label: 'Campaigns', path: '', icon: 'Megaphone' },
    { label: 'Audiences', path: 'audiences', icon: 'Users' },
    { label: 'Flows and forms', path: 'automations', icon: 'Workflow' },
    { label: 'Settings', path: 'settings', icon: 'Settings' },
  ],
  relay: [
    { label: 'Overview', path: '', icon: 'LayoutDashboard', group: 'Relay' },
    { label: 'Domains', path: 'domains', icon: 'Globe2', group: 'Relay' },
    { label: 'Keys and webhooks', path: 'keys', icon: 'KeyRound', group: 'Relay' },
    { label: 'Settings and blocks', path: 'settings', icon: 'Settings', group: 'Relay' },
    { label: 'Templates', path: 'templates', icon: 'FileText', group: 'Relay' },
  ],
  shop: [
    { label: 'Storefront', path: 'storefront', icon: 'Store' },
    { label: 'Products', path: 'products', icon: 'Package' },
    { label: 'Payments', path: 'payments', icon: 'CreditCard' },
    { label: 'Settings', path: 'settings', icon: 'Settings' },
  ],
};

function onPhone(prefix: string): ModuleDef {
  const row = MODULES.find((module) => module.prefix === prefix);
  if (!row) throw new Error(`${prefix} module missing from registry`);
  return { ...row, status: 'live', hideFromNav: false, submenus: SUBMENUS[prefix] ?? row.submenus };
}

/** The modules that the phone offers, in the order of the drawer. Websites are not built on a phone. */
const MOBILE_MODULES: readonly ModuleDef[] = [
  ...CORE_MODULES,
  ...[
    'productivity',
    'projects',
    'support',
    'crm',
    'portal',
    'wiki',
    'forms',
    'bookings',
    'marketing',
    'relay',
    'shop',
  ].map(onPhone),
];

const MOBILE_ADMIN_SUBMENU_PATHS = ['', 'users', 'groups', 'roles', 'domains', 'billing'];

function mobileAdminModule(): ModuleDef {
  const admin = onPhone('admin');
  return { ...admin, submenus: admin.submenus.filter(({ path }) => MOBILE_ADMIN_SUBMENU_PATHS.includes(path)) };
}

export const mobileModulesForUser = (isAdmin: boolean) =>
  isAdmin ? [...MOBILE_MODULES, mobileAdminModule()] : MOBILE_MODULES;

/** What a tap on the module itself opens. */
export const defaultSubmenu = ({ label, submenus }: ModuleDef): ModuleSubmenu => submenus[0] ?? { label, path: '' };
