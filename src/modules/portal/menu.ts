import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { PortalRoutes } from './routes';

export const portalMenu: ModuleMenu<PortalRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'PortalHubs', isHome: true },
    pages: { opens: 'PortalPages', leadsTo: ['PortalPage'] },
    reference: { opens: 'PortalReference' },
    sdks: { opens: 'PortalSdks' },
    changelog: { opens: 'PortalChangelog' },
    insights: { opens: 'PortalInsights' },
    ask: { opens: 'PortalAsk' },
    reviews: { opens: 'PortalReviews' },
    explorer: { opens: 'PortalExplorer' },
    guide: { opens: 'PortalGuide' },
    reader: { opens: 'PortalReader' },
    settings: { opens: 'PortalSettings' },
    import: { opens: 'PortalImport' },
  },
};
