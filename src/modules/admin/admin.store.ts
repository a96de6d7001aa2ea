import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { createPersonalStore } from '@/session/person';
import type { AdminPermission, AdminRole, AdminUser, MailGroup, OrgDomain, PasswordResetResult } from '@/shared/admin';
import { replaced, without } from '@/shared/basics/lists';
import type {
  CreateMailGroup,
  CreateRole,
  InviteUser,
  UpdateMailGroup,
  UpdateRole,
  UpdateUser,
} from '@/shared/requests';
import { attemptWith } from '@/ui/loading/attemptWith';

type Lists = {
  users: AdminUser[];
  mailGroups: MailGroup[];
  roles: AdminRole[];
  /** Everything that a role can allow. */
  permissions: AdminPermission[];
  domains: OrgDomain[];
};

type AdminStore = Lists & {
  loading: boolean;
  refreshing: boolean;
  /** Why the last load or action failed, until the same action succeeds or the next load begins. */
  error: string | null;
  loadUsers: () => Promise<void>;
  loadMailGroups: () => Promise<void>;
  loadRoles: () => Promise<void>;
  /** Loads the list again when a person has pulled it down. */
  refreshUsers: () => Promise<void>;
  refreshMailGroups: () => Promise<void>;
  refreshRoles: () => Promise<void>;
  inviteUser: (input: InviteUser) => Promise<AdminUser>;
  updateUser: (id: string, changes: UpdateUser) => Promise<AdminUser>;
  removeUser: (user: AdminUser) => Promise<void>;
  resetPassword: (id: string) => Promise<PasswordResetResult>;
  createMailGroup: (input: CreateMailGroup) => Promise<MailGroup>;
  updateMailGroup: (id: string, changes: UpdateMailGroup) => Promise<MailGroup>;
  removeMailGroup: (group: MailGroup) => Promise<void>;
  createRole: (input: CreateRole) => Promise<AdminRole>;
  updateRole: (id: string, changes: UpdateRole) => Promise<AdminRole>;
  deleteRole: (role: AdminRole) => Promise<void>;
};

export const useAdminStore = createPersonalStore<AdminStore>((set, get) => {
  /** Loads lists. A failure leaves every list as it was. */
  async function load(ask: () => Promise<Partial<Lists>>, fallback: string) {
    set({ loading: true, error: null });
    const answer = await ask().catch((failure) => ({ error: getApiErrorMessage(failure, fallback) }));
    set({ ...answer, loading: false, refreshing: false });
  }

  function refresh(again: () => Promise<void>) {
    set({ refreshing: true });
    return again();
  }

  /** Loads the newest lists after a refusal, whose reason stays on the screen. */
  async function showNewest() {
    const [users, mailGroups, roles] = await Promise.all([
      apiClient.adminListUsers().catch(() => get().users),
      apiClient.adminListMailGroups().catch(() => get().mailGroups),
      apiClient.adminListRoles().catch(() => get().roles),
    ]);
    set({ users, mailGroups, roles });
  }
  const attempt = attemptWith((error) => set({ error }), showNewest);

  /** Changes a list only with the server's answer. The screen hears of a failure, too. */
  async function act<Answer>(
    request: Promise<Answer>,
    fallback: string,
    change: (lists: Lists, answer: Answer) => Partial<Lists> = () => ({}),
  ) {
    const answer = await attempt(request, fallback);
    set((lists) => change(lists, answer));
    return answer;
  }

  return {
    users: [],
    mailGroups: [],
    roles: [],
    permissions: [],
    domains: [],
    loading: false,
    refreshing: false,
    error: null,

    loadUsers: () =>
      load(async () => {
        const [users, roles, domains] = await Promise.all([
          apiClient.adminListUsers(),
          apiClient.adminListRoles().catch(() => get().roles),
          apiClient.adminListDomains().catch(() => get().domains),
        ]);
        return { users, roles, domains };
      }, 'Could not load users.'),
    loadMailGroups: () =>
      load(async () => {
        const [mailGroups, users, domains] = await Promise.all([
          apiClient.adminListMailGroups(),
          apiClient.adminListUsers().catch(() => get().users),
          apiClient.adminListDomains().catch(() => get().domains),
        ]);
        return { mailGroups, users, domains };
      }, 'Could not load email groups.'),
    loadRoles: () =>
      load(async () => {
        const [roles, permissions] = await Promise.all([apiClient.adminListRoles(), apiClient.adminListPermissions()]);
        return { roles, permissions };
      }, 'Could not load roles.'),
    refreshUsers: () => refresh(get().loadUsers),
    refreshMailGroups: () => refresh(get().loadMailGroups),
    refreshRoles: () => refresh(get().loadRoles),

    inviteUser: (input) =>
      act(apiClient.adminInviteUser(input), 'Invite failed.', ({ users }, user) => ({ users: [user, ...users] })),
    updateUser: (id, changes) =>
      act(apiClient.adminUpdateUser(id, changes), 'Update failed.', ({ users }, user) => ({
        users: replaced(users, user),
      })),
    removeUser: (user) =>
      act(apiClient.adminRemoveUser(user.id, user), 'Remove failed.', ({ users }) => ({
        users: without(users, user.id),
      })),
    resetPassword: (id) => act(apiClient.adminResetUserPassword(id), 'Reset failed.'),

    createMailGroup: (input) =>
      act(apiClient.adminCreateMailGroup(input), 'Could not create group.', ({ mailGroups }, group) => ({
        mailGroups: [group, ...mailGroups],
      })),
    updateMailGroup: (id, changes) =>
      act(apiClient.adminUpdateMailGroup(id, changes), 'Could not update group.', ({ mailGroups }, group) => ({
        mailGroups: replaced(mailGroups, group),
      })),
    removeMailGroup: (group) =>
      act(apiClient.adminRemoveMailGroup(group.id, group), 'Could not remove group.', ({ mailGroups }) => ({
        mailGroups: without(mailGroups, group.id),
      })),

    createRole: (input) =>
      act(apiClient.adminCreateRole(input), 'Could not create role.', ({ roles }, role) => ({
        roles: [...roles, role],
      })),
    updateRole: (id, changes) =>
      act(apiClient.adminUpdateRole(id, changes), 'Could not update role.', ({ roles }, role) => ({
        roles: replaced(roles, role),
      })),
    deleteRole: (role) =>
      act(apiClient.adminDeleteRole(role.id, role), 'Could not delete role.', ({ roles }) => ({
        roles: without(roles, role.id),
      })),
  };
});

/** Ignores a failure that the store tells the screen. */
export const told = (action: Promise<unknown>) => void action.catch(() => {});
