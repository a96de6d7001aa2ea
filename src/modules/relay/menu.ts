import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { RelayRoutes } from './routes';

export const relayMenu: ModuleMenu<RelayRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'RelayHome', isHome: true },
    domains: { opens: 'RelayDomains' },
    keys: { opens: 'RelayKeys' },
    settings: { opens: 'RelaySettings' },
    templates: { opens: 'RelayTemplates', leadsTo: ['RelayTemplateEdit'] },
    // The drawer has no entries for these screens, so none is marked while they are open.
    activity: { opens: 'RelayActivity' },
    webhooks: { opens: 'RelayWebhooks' },
    suppressions: { opens: 'RelaySuppressions' },
  },
};
