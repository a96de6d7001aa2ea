import { expect, test, vi } from 'vitest';

import { useMailStore } from '@/modules/mail/mail.store';

import { isSubActive, navigateTo, visibleSubmenus } from './entries';
import { defaultSubmenu, mobileModulesForUser } from './mobileModules';

vi.useFakeTimers();

const modules = mobileModulesForUser(true);
const moduleOf = (prefix: string) => {
  const module = modules.find((row) => row.prefix === prefix);
  if (!module) throw new Error(prefix);
  return module;
};

/** What a tap on an entry asks the drawer for. */
function tap(prefix: string, path: string) {
  const module = moduleOf(prefix);
  const navigation = { navigate: vi.fn(), closeDrawer: vi.fn() };
  navigateTo(navigation, module, module.submenus.find((entry) => entry.path === path) ?? defaultSubmenu(module));
  expect(navigation.closeDrawer).toHaveBeenCalledOnce();
  vi.runAllTimers();
  return navigation.navigate.mock.calls[0];
}

/** The entries that are marked while a module shows these screens, the last of them in front: "Name?parameter=value". */
function marked(prefix: string, screens: string) {
  const routes = screens.split(' ').map((screen) => {
    const [name = '', query] = screen.split('?');
    return { key: screen, name, params: Object.fromEntries(new URLSearchParams(query)) };
  });
  const route = { key: prefix, name: prefix, state: screens ? { routes, index: routes.length - 1 } : undefined };
  const state = { routes: [{ key: 'other', name: 'other' }, route], index: 1 };
  return modules.flatMap((module) =>
    module.submenus.filter((entry) => isSubActive(state, 'sent', module, entry)).map(({ label }) => label),
  );
}

test('a person has 18 modules, an administrator the console besides', () => {
  expect(mobileModulesForUser(false).map(({ prefix }) => prefix)).toEqual(
    'mail chat meet contacts drive calendar notes productivity projects support crm portal wiki forms bookings marketing relay shop'.split(
      ' ',
    ),
  );
  expect(modules.at(-1)).toMatchObject({ label: 'Admin Console', submenus: { length: 6 } });
});

test('what is not built can be hidden from the productivity menu', () => {
  expect(visibleSubmenus(moduleOf('productivity'), '')).toHaveLength(20);
  expect(visibleSubmenus(moduleOf('productivity'), 'only built')).toHaveLength(19);
});

test.each([
  ['mail', 'MailList MailList MailList MailList MailList MailList MailList MailList MailSettings'],
  ['chat', 'ChatList ChatList'],
  ['meet', 'MeetHome MeetScheduled MeetRecordings'],
  ['contacts', 'ContactsList ContactsList ContactGroups ContactsList'],
  ['drive', 'DriveBrowser DriveBrowser DriveBrowser DriveBrowser DriveBrowser'],
  ['calendar', 'CalendarHome CalendarHome CalendarHome CalendarHome'],
  ['notes', 'NotesHome NotesHome NotesHome NotesHome NotesHome NotesHome NotesHome NotesHome'],
  [
    'productivity',
    'ProductivityHome DocsList DocsList DocsList DocsList DocsList SheetsList SheetsList SheetsList SheetsList SheetsList SlidesList SlidesList SlidesList SlidesList SlidesList ProductivityBrowse ProductivityBrowse ProductivityBrowse PhotosNotes',
  ],
  [
    'projects',
    'ProjectsHome MyWork ProjectsHome WorkTimeline GoalsList AutomationList AutomationRuns AutomationTemplates',
  ],
  [
    'support',
    'SupportList SupportList SupportList SupportList SupportList SupportList SupportKb SupportMacros SupportAutomations SupportReports',
  ],
  ['crm', 'CrmPipeline CrmPeople CrmForecast CrmLeads CrmImport'],
  [
    'portal',
    'PortalHubs PortalPages PortalReference PortalSdks PortalChangelog PortalInsights PortalAsk PortalReviews PortalExplorer PortalGuide PortalReader PortalSettings PortalImport',
  ],
  ['wiki', 'WikiHome WikiReviews WikiInsights WikiImport WikiSettings WikiAsk'],
  ['forms', 'FormsHome FormsHome FormsHome FormsHome FormsHome FormsHome FormsHome FormsHome'],
  ['marketing', 'CampaignList AudienceList AutomationList CampaignSettings'],
  ['relay', 'RelayHome RelayDomains RelayKeys RelaySettings RelayTemplates'],
  ['shop', 'ShopStorefront ShopProducts ShopPayments ShopSettings'],
  ['admin', 'AdminOrganization AdminUsers AdminMailGroups AdminRoles AdminDomains AdminBilling'],
])('the entries of %s open their screens', (prefix, screens) => {
  const opened = moduleOf(prefix).submenus.map(({ path }) => tap(prefix, path)?.[1]);
  expect(opened.map(({ screen, state }) => screen ?? state.routes[0].name).join(' ')).toBe(screens);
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
  const setFolder = vi.fn();
  useMailStore.setState({ setFolder });
  for (const path of ['spam', '', 'settings']) tap('mail', path);
  expect(setFolder.mock.calls).toEqual([['spam'], ['inbox']]);
});

test.each([
  ['mail', 'MailList MailSettings', ['Sent', 'Settings']],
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
  ['relay', 'RelayKeys RelayWebhooks', ['Keys and webhooks']],
  ['shop', 'ShopStorefront ShopOrder', ['Storefront']],
  ['admin', 'AdminRoles', ['Roles & Permissions']],
])('in %s, %s marks %j', (prefix, screens, labels) => expect(marked(prefix, screens)).toEqual(labels));

test('a module without a screen marks its home, or nothing', () => {
  const marks = modules.map(({ prefix }) => `${prefix}: ${marked(prefix, '')}`);
  expect(marks).toEqual([
    'mail: Sent',
    'chat: Channels',
    'meet: New meeting',
    'contacts: All Contacts',
    'drive: My Drive',
    'calendar: Day',
    'notes: All notes',
    'productivity: ',
    'projects: ',
    'support: ',
    'crm: Pipeline',
    'portal: Portals',
    'wiki: Home',
    'forms: All forms',
    'bookings: Appointments',
    'marketing: Campaigns',
    'relay: Overview',
    'shop: Storefront',
    'admin: ',
  ]);
});
