import { expect, test } from 'vitest';

import {
  assignableModuleKeys,
  assignmentModuleKey,
  CATEGORY_ORDER,
  CORE_MODULES,
  categorySelectionMode,
  enablementTargetForPrefix,
  isCoreModule,
  LIVE_MODULES,
  MODULES,
  modulesByCategory,
  NAV_MODULES,
} from './modules';

test('the catalogue holds the live modules, the announced ones, and those inside another one', () => {
  expect([MODULES.length, LIVE_MODULES.length, NAV_MODULES.length]).toEqual([37, 25, 20]);
  expect(CORE_MODULES.map(({ label }) => label).join()).toBe('Mail,Chat,Meet,Contacts,Drive,Calendar,Notes');
  expect(isCoreModule('voice')).toBe(false);
});

test.each([
  ['mail', null],
  ['voice', null],
  ['site', null],
  ['admin', null],
  ['constructor', null],
  ['photos', 'productivity'],
  ['goals', 'projects'],
  ['wiki', 'wiki'],
  ['finance', 'finance'],
])('people are assigned to %s as %s', (key, assigned) => expect(assignmentModuleKey(key)).toBe(assigned));

test.each([
  ['Core Applications', 'group', []],
  ['Admin', 'group', []],
  ['Website', 'site', []],
  ['Files & Docs', 'group', ['productivity']],
  ['Business Apps', 'individual', ['wiki', 'forms', 'sign']],
  ['Work Management', 'group', ['projects']],
  ['Marketing', 'individual', ['marketing', 'relay']],
  ['Gardening', 'group', []],
])('%s is switched on by %s and assigned by %j', (category, mode, keys) => {
  expect(categorySelectionMode(category)).toBe(mode);
  expect(assignableModuleKeys(category)).toEqual(keys);
});

test.each([
  ['mail', 'mail', 'mail'],
  ['docs', 'docs', 'productivity'],
  ['tasks', 'projects', 'projects'],
  ['nothing', undefined, undefined],
])('%s asks for %s and is switched with %s', (prefix, requested, knob) => {
  const target = enablementTargetForPrefix(prefix);
  expect([target?.requested.key, target?.knob.key]).toEqual([requested, knob]);
});

test('categories come in their order, without the empty ones', () => {
  const groups = modulesByCategory().map(({ category, modules }) => `${category}: ${modules.length}`);
  expect(groups).toHaveLength(12);
  expect(groups.slice(0, 3)).toEqual(['Core Applications: 7', 'Productivity: 1', 'Business Apps: 2']);
  expect(modulesByCategory({ liveOnly: false }).map(({ category }) => category)).toEqual(CATEGORY_ORDER);
});
