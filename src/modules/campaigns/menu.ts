import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { CampaignsRoutes } from './routes';

export const campaignsMenu: ModuleMenu<CampaignsRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'CampaignList', leadsTo: ['CampaignEdit', 'CampaignReports'], isHome: true },
    audiences: { opens: 'AudienceList', leadsTo: ['AudienceDetail'] },
    automations: { opens: 'AutomationList', leadsTo: ['AutomationEdit', 'FormList', 'FormEdit'] },
    settings: { opens: 'CampaignSettings' },
    // The drawer has other names for these screens.
    forms: { opens: 'AutomationList' },
    reports: { opens: 'CampaignReports' },
  },
};
