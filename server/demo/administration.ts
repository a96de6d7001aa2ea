import { randomUUID } from 'node:crypto';

import { addCustomHostnameSchema, createMailGroupSchema, createRoleSchema, type SessionUser } from '@/shared';

import { setModule } from '../admin/apps';
import { billingDay, changeAccount } from '../admin/billing';
import { createGroup } from '../admin/groups';
import { addHostname, verifyHostname } from '../admin/hostnames';
import { issueInvoice } from '../admin/invoices';
import { domains } from '../admin/organization';
import { invitePerson, updatePerson } from '../admin/people';
import { createRole } from '../admin/roles';
import { at, now } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { publishDomain } from '../dns/records';
import { websites } from '../site/websites';
import { daysAgo, hoursAgo } from './ago';
import { personAt } from './people';

const GROUPS = [
  { localPart: 'studio', name: 'Everybody in the studio', members: ['Nora', 'Theo', 'Amara', 'Jun', 'Maya', 'Elias'] },
  { localPart: 'press', name: 'Press desk', visibility: 'global', members: ['Nora', 'Maya'] },
];

/** What Wickford's administrators have set up beyond its people. */
export function fillAdministration(store: Store, org: Org, owner: SessionUser) {
  createRole(
    org,
    owner,
    accept(createRoleSchema, {
      key: 'freelancer',
      name: 'Freelancer',
      description: 'Helps out for a season, and writes to nobody outside.',
      permissions: ['chat.channels'],
    }),
  );
  invitePerson(store, org, owner, {
    localPart: 'lena',
    fullName: 'Lena Hofmann',
    roles: ['freelancer'],
    contactEmail: 'lena.hofmann@post.test',
  });
  const { id } = invitePerson(store, org, owner, { localPart: 'pavel', fullName: 'Pavel Novak', roles: ['member'] });
  updatePerson(store, org, owner, id, { status: 'disabled' });

  const [{ id: domainId } = { id: '' }] = domains(org).where({ isPrimary: true });
  for (const { members, ...group } of GROUPS) {
    const memberUserIds = members.map((name) => personAt(org, name).id);
    createGroup(store, org, accept(createMailGroupSchema, { ...group, domainId, memberUserIds }));
  }

  setModule(org, owner, 'site', true);
  const [site] = ['Wickford', 'The Harbour collection'].map((name) => websites(org).put({ id: randomUUID(), name }));
  fillHostnames(store, org, owner, site?.id);
  fillBilling(org);
}

function fillHostnames(store: Store, org: Org, owner: SessionUser, resourceId?: string) {
  const add = (address: object) => addHostname(store, org, owner, accept(addCustomHostnameSchema, address));
  const { id, hostname } = add({ hostname: 'harbour.wickford.test', moduleKey: 'site', resourceId });
  publishDomain(store, hostname);
  at(hoursAgo(1), () => verifyHostname(store, org, owner, id));
  add({ hostname: 'help.wickford.test', moduleKey: 'support' });
}

function fillBilling(org: Org) {
  const [email, country] = ['wickford@tidewaterbooks.test', 'GB'];
  changeAccount(org, { plan: 'business', billingEmail: email, billingCountry: country });
  const past = [-3, -2, -1, 0].map(billingDay).filter((day) => day <= now());
  for (const day of past) at(day, () => issueInvoice(org, day > daysAgo(7) ? 'open' : 'paid'));
}
