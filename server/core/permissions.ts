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

/** Roles that every organisation has. */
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

type Held = Pick<SessionUser, 'roles'>;

/** What none of a person's roles allows, in the words that refuse it. An owner may do everything. */
export function refusalsFor(org: Org, { roles: held }: Held): Partial<Record<Permission, string>> {
  const allowed = held.includes('owner') ? ALL : permissionsOf(org, held);
  const refused = PERMISSIONS.filter(({ key }) => !allowed.includes(key));
  return Object.fromEntries(
    refused.map(({ key, description }) => [key, `Your role does not include “${description}”. Ask an administrator.`]),
  );
}

export function checkPermission(org: Org, user: Held, permission: Permission) {
  const refusal = refusalsFor(org, user)[permission];
  if (refusal) refuse(403, refusal);
}

/** Nobody gives more power over the organisation than they hold, neither to others nor to themselves. */
export function checkGrant(org: Org, by: SessionUser, permissions: string[]) {
  for (const { key, category } of PERMISSIONS)
    if (category === 'Administrators' && permissions.includes(key)) checkPermission(org, by, key);
}
