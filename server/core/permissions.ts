import type { AdminPermission, AdminRole, SessionUser } from '@/shared';

import { refuse } from './refusals';
import type { Org } from './store';

/** What a role can allow. Who may open a module works in it; these are the steps that reach further. */
export const PERMISSIONS = [
  { key: 'organization.manage', category: 'Administrators', description: 'Change the company profile' },
  { key: 'apps.manage', category: 'Administrators', description: 'Switch apps on and off, and choose who uses them' },
  { key: 'people.manage', category: 'Administrators', description: 'Invite, change and remove people' },
  { key: 'groups.manage', category: 'Administrators', description: 'Create and change email groups' },
  { key: 'roles.manage', category: 'Administrators', description: 'Create and change roles' },
  { key: 'domains.manage', category: 'Administrators', description: 'Add and remove domains and custom URLs' },
  { key: 'billing.manage', category: 'Administrators', description: 'Change the billing details' },
  { key: 'mail.outside', category: 'Communication', description: 'Write to people outside the organization' },
  { key: 'chat.channels', category: 'Communication', description: 'Create channels' },
  { key: 'meet.record', category: 'Communication', description: 'Record meetings' },
  { key: 'drive.links', category: 'Files', description: 'Share files by public link' },
] as const satisfies AdminPermission[];
export type Permission = (typeof PERMISSIONS)[number]['key'];

type Role = Omit<AdminRole, 'memberCount'>;

export const ALL = PERMISSIONS.map(({ key }) => key);
const EVERYDAY = PERMISSIONS.filter(({ category }) => category !== 'Administrators').map(({ key }) => key);

const systemRole = (id: string, name: string, description: string, permissions: string[]): Role => ({
  id,
  key: id,
  name,
  description,
  permissions,
  isSystem: true,
});

/** Every organisation has them. */
const SYSTEM_ROLES = [
  systemRole('owner', 'Owner', 'Holds the organization and may do everything in it.', ALL),
  systemRole('admin', 'Admin', 'Looks after people, apps, domains and the bill.', ALL),
  systemRole('member', 'Member', 'Works with the apps that they have been given.', EVERYDAY),
];

/** The roles that an organisation has made or changed, by their keys. */
export const roles = (org: Org) => org.records<Role>('role');

export function listRoles(org: Org): Role[] {
  const own = roles(org).all();
  const system = SYSTEM_ROLES.map((role) => own.find(({ id }) => id === role.id) ?? role);
  return [...system, ...own.filter(({ isSystem }) => !isSystem)];
}

export const permissionsOf = (org: Org, held: string[]) =>
  listRoles(org).flatMap(({ key, permissions }) => (held.includes(key) ? permissions : []));

/** Refuses what none of a person's roles allows. An owner may do everything. */
export function checkPermission(org: Org, { roles: held }: Pick<SessionUser, 'roles'>, permission: Permission) {
  if (held.includes('owner') || permissionsOf(org, held).includes(permission)) return;
  const { description } = PERMISSIONS.find(({ key }) => key === permission) ?? { description: permission };
  refuse(403, `Your role does not include “${description}”. Ask an administrator.`);
}

/** Nobody gives more power over the organisation than they hold, neither to others nor to themselves. */
export function checkGrant(org: Org, by: SessionUser, permissions: string[]) {
  for (const { key, category } of PERMISSIONS)
    if (category === 'Administrators' && permissions.includes(key)) checkPermission(org, by, key);
}
