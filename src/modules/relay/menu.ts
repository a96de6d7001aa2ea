import type { ModuleMenu } from '@/ui/moduleMenu';

import type { RelayRoutes } from './routes';

export const relayMenu: ModuleMenu<RelayRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'RelayHome', isHome: true },
    domains: { opens: 'RelayDomains' },
    keys: { opens: 'RelayKeys', leadsTo: ['RelayWebhooks'] },
    settings: { opens: 'RelaySettings', leadsTo: ['RelaySuppressions'] },
    templates: { opens: 'RelayTemplates', leadsTo: ['RelayTemplateEdit'] },
  },
};
