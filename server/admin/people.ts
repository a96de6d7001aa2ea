/*
 * Keeps the records of people: inviting, changing and removing them, each on behalf of an
 * administrator. Changes and removals first pass through changeable, which finds the person and
 * guards owners, then through checks on roles and on who is left, and write after that, so a
 * refusal comes before the record is touched. Sessions, chats and belongings are dealt with once
 * the record has changed. What goes out is the view from viewPerson, and changes are compared with
 * that same view.
 */
import type { output } from 'zod';

import {
  type AdminUser,
  type inviteUserSchema,
  isAdminUser,
  memberName,
  type SessionUser,
  type updateUserSchema,
} from '@/shared';

import { addUser, removeUser } from '../auth/accounts';
import { sendPasswordLink } from '../auth/recovery';
import { findLeadersFor } from '../chat/spaces';
import { checkSeen, onNewest } from '../core/newest';
import { html } from '../core/page';
import { headOf } from '../core/people';
import { checkGrant, listRoles } from '../core/permissions';
import { refuse } from '../core/refusals';
import { endSessionsOf, type Person, users } from '../core/session';
import type { Org, Store } from '../core/store';
import { newToken } from '../core/tokens';
import { isOurs } from '../mail/addresses';
import { credentialsOf } from '../relay/credentials';
import { webhooksOf } from '../relay/webhooks';
import { newAddress } from './addresses';
import { takeLeave } from './leaving';
import { organizationOf } from './organization';

/**
 * A stored person without a status is active. Code that reads the record itself has to test for a
 * missing status, not for “active”.
 */
const viewPerson = (org: Org, { id, email, fullName = '', status, roles }: Person): AdminUser => ({
  id,
  email,
  fullName,
  status: status ?? 'active',
  roles,
  relayKeys: credentialsOf(org, id),
  relayWebhooks: webhooksOf(org, id),
});

/** Everybody here, the newest first. */
export const listPeople = (org: Org) =>
  users(org)
    .all()
    .reverse()
    .map((person) => viewPerson(org, person));

/** Somebody whom this administrator may change. An owner answers to owners alone. */
export function changeable(org: Org, by: SessionUser, id: string) {
  const person = users(org).need(id, 'This person is no longer in your organization.');
  const isOwner = person.roles.includes('owner');
  return isOwner && !by.roles.includes('owner') ? refuse(403, 'Only an owner can change an owner.') : person;
}

/** Checks the roles that somebody gets beyond those that they hold. */
function checkRoles(org: Org, by: SessionUser, roles: string[], held: string[] = []) {
  // All the roles asked for must exist, but permissions are compared just for the new ones. For
  // someone who holds admin and is to get admin and finance, checkGrant sees those of finance
  // alone.
  const known = listRoles(org);
  if (roles.some((role) => !known.some(({ key }) => key === role))) refuse(400, 'One of these roles no longer exists.');
  if (roles.includes('owner') && !by.roles.includes('owner')) refuse(403, 'Only an owner can make an owner.');
  for (const { key, permissions } of known)
    if (roles.includes(key) && !held.includes(key)) checkGrant(org, by, permissions);
}

/** Refuses to remove the last one who can let others in: an owner has to stay, or an administrator where there is no owner. */
function checkSomebodyStays(org: Org, person: Person) {
  const isOwner = person.roles.includes('owner');
  // Somebody who could take over is another person, active, and not still awaited. For an owner it
  // has to be an owner; for an administrator anybody with administrator rights will do.
  const isEqual = ({ id, roles, status, isAwaited }: Person) =>
    id !== person.id && !status && !isAwaited && (isOwner ? roles.includes('owner') : isAdminUser(roles));
  if (isAdminUser(person.roles) && !users(org).all().some(isEqual))
    refuse(
      409,
      isOwner
        ? 'This is the last owner of your organization, which cannot do without one.'
        : 'This is the last administrator of your organization. Name another one first.',
    );
}

/**
 * Refuses a contact address on this server: the link to the first password goes there, and a mailbox here opens with
 * that password alone.
 */
function checkOutside(org: Org, email = '') {
  if (isOurs(org, email))
    refuse(400, `${email} is inside your organization. Enter a personal address, which opens without this invite.`);
}

/** Makes a mailbox for somebody new. Whoever has another address gets a link there to choose a password. */
export function invitePerson(store: Store, org: Org, by: SessionUser, input: output<typeof inviteUserSchema>) {
  const { localPart, fullName, contactEmail } = input;
  // A role named twice is stored once.
  const roles = [...new Set(input.roles)];
  checkRoles(org, by, roles);
  checkOutside(org, contactEmail);
  const email = newAddress(store, org, localPart);
  const person = addUser(store, org, { email, fullName, roles, contactEmail, status: 'invited' }, newToken());
  const { name } = organizationOf(org);
  // The result is not looked at: without a contact address the mailbox is made all the same, and
  // an administrator can reset its password later.
  sendPasswordLink(store, email, {
    subject: `Welcome to ${name}`,
    opening: html`${memberName(by)} has made a mailbox for you at ${name}. Sign in with <b>${email}</b>.`,
    leadsTo: 'a password',
    within: 'a week',
  });
  return viewPerson(org, person);
}

export function updatePerson(
  store: Store,
  org: Org,
  by: SessionUser,
  id: string,
  input: output<typeof updateUserSchema>,
): AdminUser {
  const before = changeable(org, by, id);
  // Status and roles are taken out of the changes, since they are not stored as they arrive.
  const { status, roles, ...changes } = onNewest(viewPerson(org, before), input);
  if (roles) checkRoles(org, by, roles, before.roles);
  // “Active” is stored as no status at all, and leaving the status out keeps the old one. Someone
  // invited who is set to active thus loses “invited” but gains isAwaited, which keeps them from
  // counting in checkSomebodyStays.
  const person: Person = {
    ...before,
    ...changes,
    roles: roles ? [...new Set(roles)] : before.roles,
    status: status ? (status === 'disabled' ? status : undefined) : before.status,
    isAwaited: before.isAwaited || before.status === 'invited',
  };
  // An owner ranks 2, an administrator 1 and others 0. Going from owner to administrator drops
  // from 2 to 1, so the check runs; gaining a role never sets it off.
  const rank = ({ roles: held }: Person) => Number(held.includes('owner')) + Number(isAdminUser(held));
  if (status === 'disabled' || rank(person) < rank(before)) checkSomebodyStays(org, before);
  users(org).put(person);
  if (status === 'disabled') {
    endSessionsOf(store, id);
    findLeadersFor(org, id);
  }
  return viewPerson(org, person);
}

export function removePerson(store: Store, org: Org, by: SessionUser, id: string, step: object) {
  const person = changeable(org, by, id);
  checkSeen(viewPerson(org, person), step);
  checkSomebodyStays(org, person);
  removeUser(store, org, person);
  // Whoever removes somebody inherits from them. People who remove themselves cannot, so the head
  // of the organisation does, looked up after they are gone.
  takeLeave(org, person, by.id === id ? headOf(org) : by);
}
