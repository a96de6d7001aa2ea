import { assignmentModuleKey, LIVE_MODULES } from '@/shared';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';

import { type Person, users } from '../core/session';
import type { Org } from '../core/store';

/** The modules that Wickford has given to some or all of its people: everything that people can be assigned to. */
export const MODULES_IN_USE = [...new Set(LIVE_MODULES.map(({ key }) => assignmentModuleKey(key)))].filter(
  (key) => key !== null,
);

/** Who works at Wickford, the owner first. Not everybody has the same modules, nor an address for a forgotten password. */
export const PEOPLE = [
  {
    email: 'owner@wickford.test',
    fullName: 'Nora Wickford',
    roles: ['owner'],
    contactEmail: 'nora@post.test',
    modules: MODULES_IN_USE,
  },
  {
    email: 'theo@wickford.test',
    fullName: 'Theo Lindqvist',
    roles: ['member'],
    contactEmail: 'theo.lindqvist@post.test',
    modules: ['productivity', 'projects', 'marketing', 'wiki'],
  },
  {
    email: 'amara@wickford.test',
    fullName: 'Amara Osei',
    roles: ['admin'],
    modules: ['productivity', 'projects', 'crm', 'shop', 'bookings', 'forms'],
  },
  { email: 'jun@wickford.test', fullName: 'Jun Takeda', roles: ['member'], modules: ['support', 'projects'] },
  { email: 'maya@wickford.test', fullName: 'Maya Ferreira', roles: ['member'], modules: ['productivity', 'wiki'] },
  { email: 'elias@wickford.test', fullName: 'Elias Brandt', roles: ['member'], modules: ['projects'] },
  {
    email: 'rosa@wickford.test',
    fullName: 'Rosa Delgado',
    roles: ['member'],
    modules: ['support', 'crm', 'shop', 'bookings'],
  },
  // Whoever packs today signs in here, so it has no name.
  { email: 'packing@wickford.test', roles: ['member'], modules: ['support'] },
];

/** Somebody of Wickford, by their first name or their address. */
export function personAt(org: Org, who = 'Nora'): Person {
  const person = users(org)
    .all()
    .find(({ email, fullName }) => email === who || fullName?.startsWith(who));
  if (!person) throw new Error(`Nobody at Wickford is called ${who}.`);
  return person;
}

export const NEIGHBOURS = [
  // An organisation with a name for the app and no colours of its own. Complaints have stopped its newsletters.
  {
    company: 'Kestrel Books',
    email: 'owner@kestrelbooks.test',
    fullName: 'Ada Kestrel',
    roles: ['owner'],
    branding: { companyName: 'Kestrel Books' },
    complaints: true,
  },
  // An organisation without any look of its own.
  { company: 'Fernhill', email: 'owner@fernhill.test', fullName: 'Tom Fernhill', roles: ['owner'] },
  // Somebody who runs the platform.
  {
    company: 'Quorvane',
    email: `operator@${PLATFORM_EMAIL_DOMAIN}`,
    fullName: 'Olive Quorvane',
    roles: ['owner'],
    isPlatform: true,
  },
];
