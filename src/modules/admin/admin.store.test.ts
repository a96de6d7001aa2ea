import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { changePerson } from '@/session/person';
import type { AdminRole, AdminUser } from '@/shared/admin';

import { useAdminStore } from './admin.store';

const admin = () => useAdminStore.getState();
const [ada, jun] = ['ada', 'jun'].map((id) => ({ id, fullName: id }) as AdminUser) as [AdminUser, AdminUser];
const role = { id: 'member' } as AdminRole;

beforeEach(() => {
  vi.restoreAllMocks();
  changePerson();
});

test('people come without their roles and domains, but not the other way round', async () => {
  useAdminStore.setState({ roles: [role] });
  const users = vi.spyOn(apiClient, 'adminListUsers').mockResolvedValue([jun]);
  vi.spyOn(apiClient, 'adminListRoles').mockRejectedValue(null);
  const domains = vi.spyOn(apiClient, 'adminListDomains').mockResolvedValue([]);
  const refreshing = admin().refreshUsers();
  expect(admin()).toMatchObject({ loading: true, refreshing: true });
  await refreshing;
  expect(admin()).toMatchObject({ users: [jun], roles: [role], loading: false, refreshing: false, error: null });

  users.mockRejectedValue(null);
  domains.mockResolvedValue([{ id: 'd', domain: 'opal.test', verified: true, isPrimary: true }]);
  await admin().loadUsers();
  expect(admin()).toMatchObject({ users: [jun], domains: [], error: 'Could not load users.' });
  changePerson();
  expect(admin()).toMatchObject({ users: [], roles: [], error: null });
});

test('a list changes with the answer alone, and why an action has failed stays until it succeeds', async () => {
  useAdminStore.setState({ users: [jun] });
  vi.spyOn(apiClient, 'adminInviteUser').mockResolvedValue(ada);
  const update = vi.spyOn(apiClient, 'adminUpdateUser').mockRejectedValueOnce(null);
  await expect(admin().updateUser('jun', { status: 'disabled' })).rejects.toBeNull();
  await admin().inviteUser({ localPart: 'ada', fullName: 'Ada', roles: ['member'] });
  expect(admin()).toMatchObject({ users: [ada, jun], error: 'Update failed.' });
  update.mockResolvedValue({ ...jun, status: 'disabled' });
  await admin().updateUser('jun', { status: 'disabled' });
  expect(admin()).toMatchObject({ users: [ada, { ...jun, status: 'disabled' }], error: null });
});
