import type { OrgStats } from '@/shared';

import { listRoles } from '../core/permissions';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { listCategories } from './apps';
import { accountOf } from './billing';
import { domains } from './organization';

export function organizationStats(org: Org): OrgStats {
  const people = users(org).all();
  return {
    users: people.length,
    activeUsers: people.filter(worksHere).length,
    roles: listRoles(org).length,
    domains: domains(org).count({}),
    verifiedDomains: domains(org).count({ verified: true }),
    modulesEnabled: listCategories(org).filter(({ enabled }) => enabled).length,
    plan: accountOf(org).plan,
  };
}
