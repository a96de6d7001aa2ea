import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { AdminRoutes } from './routes';

export const adminMenu: ModuleMenu<AdminRoutes> = {
  entries: {
    '': { opens: 'AdminOrganization' },
    users: { opens: 'AdminUsers' },
    groups: { opens: 'AdminMailGroups' },
    roles: { opens: 'AdminRoles' },
    domains: { opens: 'AdminDomains' },
    billing: { opens: 'AdminBilling' },
  },
};
