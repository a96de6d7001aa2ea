import { randomUUID } from 'node:crypto';

import { changeOrganization, domains } from '../admin/organization';
import { addUser } from '../auth/accounts';
import { modulePeople } from '../core/access';
import { PASSWORD } from '../demo';
import type { TestServer } from './server';

/** An organisation beside Wickford, with a domain of its own and one person, who may run a store. It has none yet. */
export function foundBusiness({ store }: TestServer, currency = 'GBP') {
  const org = store.org(randomUUID());
  const domain = `${org.id.slice(0, 8)}.test`;
  const email = `owner@${domain}`;
  const { id } = addUser(store, org, { email, roles: ['owner'] }, PASSWORD);
  modulePeople(org).put({ id: 'shop', userIds: [id] });
  changeOrganization(org, { currency });
  domains(org).put({ id: randomUUID(), domain, verified: true, isPrimary: true });
  return { org, email, domain };
}
