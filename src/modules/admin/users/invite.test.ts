import { expect, test } from 'vitest';

import type { AdminRole, OrgDomain } from '@/shared/admin';

import { inviteDomain, invited, inviteFault, NO_INVITE, readInvite, roleChoices, toggledAdmin } from './invite';

const role = (key: string): AdminRole => ({
  id: key,
  key,
  name: key,
  description: null,
  permissions: [],
  memberCount: 0,
  isSystem: false,
});

test('an invitation is sent cleaned, and says first what keeps it back', () => {
  const typed = { ...NO_INVITE, localPart: ' Ada.L ', fullName: ' Ada Lovelace ' };
  expect(readInvite(typed)).toEqual({ localPart: 'ada.l', fullName: 'Ada Lovelace', roles: ['member'] });
  const fault = (changes: object, domain?: string) => inviteFault(readInvite({ ...typed, ...changes }), domain)?.[0];
  expect(fault({}, 'wickford.test')).toBeUndefined();
  expect(fault({ localPart: 'a', contactEmail: 'Ada@home.test' }, 'wickford.test')).toBeUndefined();
  expect(fault({ fullName: ' ', localPart: '.ada' })).toBe('Missing fields');
  for (const localPart of ['.ada', 'ada-', 'a'.repeat(65), 'ada lovelace'])
    expect(fault({ localPart })).toBe('Invalid mailbox');
  expect(fault({ fullName: 'A' })).toBe('Invalid name');
  expect(fault({ contactEmail: 'ada@home' })).toBe('Invalid contact email');
  expect(fault({})).toBe('No domain');
});

test('an invitation that no mail could carry says how the password gets there', () => {
  expect(invited({ ...NO_INVITE, contactEmail: 'ada@home.test' }, 'wickford.test')).toEqual([
    'Invite sent',
    'Mailbox on @wickford.test',
  ]);
  expect(invited(NO_INVITE, 'wickford.test')).toEqual(['Mailbox made', expect.stringContaining('Reset password')]);
});

test('new mailboxes stand at the primary domain once it is verified, else at the first that is', () => {
  const domain = (name: string, verified: boolean, isPrimary = false): OrgDomain => ({
    id: name,
    domain: name,
    verified,
    isPrimary,
  });
  expect(inviteDomain([domain('a', true), domain('b', true, true)])).toBe('b');
  expect(inviteDomain([domain('a', false, true), domain('b', true)])).toBe('b');
  expect(inviteDomain([domain('a', false, true)])).toBeUndefined();
});

test('an owner is no choice, and an administrator falls back to a member', () => {
  const keys = ['owner', 'member', ...'abcdefghi'];
  expect(roleChoices(keys.map(role))).toEqual(['member', 'admin', ...'abcdef']);
  expect(toggledAdmin(['admin'])).toEqual(['member']);
  expect(toggledAdmin(['member', 'sales_rep'])).toEqual(['sales_rep', 'admin']);
});
