import { readdirSync, readFileSync } from 'node:fs';

import { expect, test, vi } from 'vitest';

import { useMailStore } from '@/modules/mail/mail.store';

import { isSubActive, menuOf, navigateTo, visibleSubmenus } from './entries';
import { defaultSubmenu, mobileModulesForUser } from './mobileModules';

vi.useFakeTimers();

const modules = mobileModulesForUser(true);
const moduleOf = (prefix: string) => {
  const module = modules.find((row) => row.prefix === prefix);
  if (!module) throw new Error(prefix);
  return module;
};

const CLOSED = { key: '', type: 'drawer', stale: false as const, routeNames: [], routes: [], index: 0 };

/** What a tap on an entry asks the drawer for. */
function tap(prefix: string, path: string) {
  const module = moduleOf(prefix);
  const navigation = { navigate: vi.fn(), closeDrawer: vi.fn(), getState: () => CLOSED };
  navigateTo(navigation, module, module.submenus.find((entry) => entry.path === path) ?? defaultSubmenu(module));
  expect(navigation.closeDrawer).toHaveBeenCalledOnce();
  vi.runAllTimers();
  return navigation.navigate.mock.calls[0] ?? [];
}

type Screen = { name: string; params?: object };

/** The entries that are marked while a module shows these screens, the last of them in front. */
function markedWith(prefix: string, screens: Screen[]) {
  const routes = screens.map((screen, index) => ({ key: `${index}`, ...screen }));
  const route = { key: prefix, name: prefix, state: { routes, index: routes.length - 1 } };
  const state = { routes: [{ key: 'other', name: 'other' }, route], index: 1 };
  return modules.flatMap((module) => {
    const choice = menuOf(module).choice?.get() ?? '';
    return module.submenus.filter((entry) => isSubActive(state, choice, module, entry)).map(({ label }) => label);
  });
}

/** The marked entries for screens in short: "Name?parameter=value". */
const marked = (prefix: string, screens: string) =>
  markedWith(
    prefix,
    screens.split(' ').map((screen) => {
      const [name = '', query] = screen.split('?');
      return { name, params: Object.fromEntries(new URLSearchParams(query)) };
    }),
  );

test('an administrator has the console besides', () => {
  expect(modules).toEqual([...mobileModulesForUser(false), moduleOf('admin')]);
});

test('what is not built can be hidden from the productivity menu', () => {
  const productivity = moduleOf('productivity');
  const shown = visibleSubmenus(productivity, 'only built');
  expect(visibleSubmenus(productivity, '')).toEqual(productivity.submenus);
  expect(productivity.submenus.filter((entry) => !shown.includes(entry))).toMatchObject([{ label: 'Photos' }]);
});

/** The words in the code of the navigators, which name their screens. They draw, so a test can't run them. */
const inNavigators = new Set(
  readdirSync('src/modules', { encoding: 'utf8', recursive: true })
    .filter((path) => path.endsWith('Navigator.tsx'))
    .flatMap((path) => readFileSync(`src/modules/${path}`, 'utf8').match(/\w+/g) ?? []),
);

test.each(modules)('each entry of $label opens a screen that is there, and is marked there', ({ prefix, submenus }) => {
  for (const { path, label } of submenus) {
    const [, { screen: name, params, state }] = tap(prefix, path);
    const screen: Screen = state ? state.routes[0] : { name, params };
    expect(inNavigators.has(screen.name), `${screen.name} is in a navigator`).toBe(true);
    // The last marked entry counts: beside the settings of Mail, its folder stays marked.
    expect(markedWith(prefix, [screen]).at(-1)).toBe(label);
  }
});

test('a screen hears which entry opened it, and some need not', () => {
  const dms = { path: 'dms', label: 'Direct Messages' };
  expect(tap('chat', 'dms')).toEqual(['chat', { screen: 'ChatList', params: dms, pop: true }]);
  expect(tap('projects', 'mywork')).toEqual(['projects', { screen: 'MyWork', params: undefined, pop: true }]);
  expect(tap('drive', '')).toMatchObject(['drive', { params: { path: '', label: 'My Drive', folderId: '' } }]);
  const leads = { name: 'CrmLeads', params: { path: 'leads', label: 'Leads' } };
  expect(tap('crm', 'leads')).toEqual(['crm', { state: { routes: [leads] } }]);
});

test('a mail entry sets the folder first, the settings leave it', () => {
  const setFolder = vi.spyOn(useMailStore.getState(), 'setFolder').mockReturnValue();
  for (const path of ['spam', '', 'settings']) tap('mail', path);
  expect(setFolder.mock.calls).toEqual([['spam'], ['inbox']]);
  setFolder.mockRestore();
});

test.each([
  ['chat', 'ChatList?path=dms ChatRoom', ['Direct Messages']],
  ['meet', 'MeetHome MeetLobby?from=home', ['New meeting']],
  ['meet', 'MeetScheduled MeetRoom?from=scheduled', ['Scheduled']],
  ['contacts', 'ContactsList?path=starred ContactDetail', ['Starred']],
  ['contacts', 'ContactGroups?path=groups', ['Groups']],
  ['calendar', 'CalendarHome?path=week EventDetail', ['Week']],
  ['productivity', 'ProductivityHome DocsList?path=docs/shared', ['Shared with me']],
  ['productivity', 'DocsList?path=docs/shared DocEditor', ['Documents']],
  ['productivity', 'SheetsList', ['Spreadsheets']],
  ['productivity', 'ProductivityBrowse?path=trash', ['Trash']],
  ['projects', 'ProjectsHome', ['Overview']],
  ['projects', 'ProjectsHome?path=board', ['Board']],
  ['projects', 'ProjectsHome ProjectBoard', ['Overview', 'Board']],
  ['projects', 'ProjectsHome WorkItem', []],
  ['support', 'SupportList?path=mine SupportDetail', ['Mine']],
  ['support', 'SupportList?path=mine SupportKb SupportKbEdit', ['Knowledge Base']],
  ['crm', 'CrmPipeline CrmDeal', ['Pipeline']],
  ['portal', 'PortalPages PortalPage', ['Pages & editor']],
  ['wiki', 'WikiHome WikiPage', ['Home']],
  ['bookings', 'BookingsHome?path=staff', ['Staff']],
  ['marketing', 'CampaignReports', ['Campaigns']],
  ['marketing', 'FormEdit', ['Flows and forms']],
  ['relay', 'RelayKeys RelayWebhooks', []],
  ['shop', 'ShopStorefront ShopOrder', ['Storefront']],
  ['admin', 'AdminRoles', ['Roles & Permissions']],
])('in %s, %s marks %j', (prefix, screens, labels) => expect(marked(prefix, screens)).toEqual(labels));
