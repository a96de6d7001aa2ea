import { expect, test } from 'vitest';

import type { AdminRole, SecurityPolicy } from '@/shared/admin';

import { permissionGroups, rolesSummary, securityLine, shareOf } from './format';

const role = (name: string, held: number) => ({ name, permissions: Array(held).fill('x') }) as unknown as AdminRole;
const END = ' System roles can be viewed and edited, not deleted.';

test.each([
  [[role('Owner', 3), role('Member', 1)], 'Owner holds all 3 permissions.'],
  [[role('Owner', 3), role('Admin', 3)], 'Owner and Admin hold all 3 permissions.'],
  [[role('Owner', 4), role('Admin', 3), role('Chief', 3)], 'Owner, Admin, and Chief hold all 3 permissions.'],
  [[role('Guest', 0), role('Member', 1)], 'Guest: 0 of 3 · Member: 1 of 3'],
])('roles %#', (roles, text) => expect(rolesSummary(roles, 3)).toBe(text + END));

test('the bar shows a share, and without a catalogue whether there is anything', () => {
  expect([shareOf(role('', 1), 3), shareOf(role('', 5), 3), shareOf(role('', 2), 0), shareOf(role('', 0), 0)]).toEqual([
    33, 100, 100, 0,
  ]);
});

test('permissions stand in groups by the names of these', () => {
  const permission = (key: string, category: string) => ({ key, category, description: '' });
  const groups = permissionGroups([permission('b', 'Mail'), permission('a', 'Files'), permission('a', 'Mail')]);
  expect(groups.map(({ category, permissions }) => [category, permissions.map(({ key }) => key)])).toEqual([
    ['Files', ['a']],
    ['Mail', ['b', 'a']],
  ]);
});

test('security is told in one line', () => {
  const policy = { passwordMinLength: 10, sessionIdleMinutes: 0, mfaRequired: false } as SecurityPolicy;
  expect(securityLine(policy, { enabled: true, type: null })).toBe(
    'Minimum password length 10 · no idle timeout · MFA not required · SSO on',
  );
  expect(securityLine({ ...policy, sessionIdleMinutes: 30, mfaRequired: true }, null)).toBe(
    'Minimum password length 10 · idle timeout 30 min · MFA required',
  );
});
