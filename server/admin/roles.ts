/*
 * Lists, creates, changes and deletes roles, and counts who holds each. A role is tied to people
 * by its key, which stands in their own records, so deleting one means rewriting those people too.
 * Nobody can put a permission into a role that checkGrant would not let them give.
 */
import type { output } from 'zod';

import { type AdminRole, type createRoleSchema, memberName, type SessionUser, type updateRoleSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { ALL, checkGrant, listRoles, roles } from '../core/permissions';
import { refuse } from '../core/refusals';
import { type Person, users } from '../core/session';
import type { Org } from '../core/store';

type Role = ReturnType<typeof listRoles>[number];

/**
 * Reads all people unless the caller brings them; rolesWithMembers does, to read them once for the
 * whole list.
 */
const viewRole = (org: Org, role: Role, people = users(org).all()): AdminRole => ({
  ...role,
  memberCount: people.filter((person) => person.roles.includes(role.key)).length,
});

export function rolesWithMembers(org: Org) {
  const people = users(org).all();
  return listRoles(org).map((role) => viewRole(org, role, people));
}

const findRole = (org: Org, id: string) =>
  listRoles(org).find((role) => role.id === id) ?? refuse(404, 'This role no longer exists.');

/**
 * Gives each permission once. updateRole relies on that when it compares lengths: a repeated key
 * could otherwise hide that one is missing from the owner.
 */
function known(permissions: string[]) {
  const isKnown = (key: string) => ALL.some((permission) => permission === key);
  return permissions.every(isKnown)
    ? [...new Set(permissions)]
    : refuse(400, 'One of these permissions does not exist.');
}

export function createRole(org: Org, by: SessionUser, input: output<typeof createRoleSchema>): AdminRole {
  const { key, description = null, permissions } = input;
  if (listRoles(org).some((role) => role.key === key)) refuse(409, `There is a role “${key}” already.`);
  checkGrant(org, by, permissions);
  // The key serves as the id as well, so the check for a taken key also keeps ids apart.
  const role = { ...input, id: key, description, permissions: known(permissions), isSystem: false };
  return viewRole(org, roles(org).put(role));
}

export function updateRole(org: Org, by: SessionUser, id: string, input: output<typeof updateRoleSchema>): AdminRole {
  const before = findRole(org, id);
  const changes = onNewest(before, input);
  const permissions = known(changes.permissions ?? before.permissions);
  // What the role allowed before is not checked again, so somebody with fewer permissions can
  // still rename it or take some away.
  const added = permissions.filter((key) => !before.permissions.includes(key));
  checkGrant(org, by, added);
  if (id === 'owner' && permissions.length < ALL.length)
    refuse(409, 'The owner keeps every permission, so that nobody is locked out.');
  return viewRole(org, roles(org).put({ ...before, ...changes, permissions }));
}

/** Refuses to delete a role that is somebody's only one: they would become members, who may do more than some roles allow. */
function checkOthersHeld(people: Person[], { key, name }: Role) {
  // Looks for people whose every role is this one: someone with just guest is caught, someone with
  // guest and member is not. The first is named if alone; otherwise the message gives the number.
  const [one, ...more] = people.filter(({ roles: held }) => held.every((role) => role === key));
  if (!one) return;
  const who = more.length > 0 ? `${more.length + 1} people have` : `${memberName(one)} has`;
  refuse(409, `${who} no other role than “${name}”. Change what it allows instead.`);
}

export function deleteRole(org: Org, id: string, step: object) {
  const role = findRole(org, id);
  checkSeen(viewRole(org, role), step);
  const { key, isSystem } = role;
  if (isSystem) refuse(409, 'This role belongs to every organization.');
  // Holders are gathered before the role goes, first for the check and then to take the key from
  // each. Thanks to the check, none of them ends up without a role.
  const people = users(org)
    .all()
    .filter((person) => person.roles.includes(key));
  checkOthersHeld(people, role);
  roles(org).remove(id);
  for (const person of people) users(org).put({ ...person, roles: person.roles.filter((held) => held !== key) });
}
