import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { CrmRoutes } from './routes';

export const crmMenu: ModuleMenu<CrmRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'CrmPipeline', leadsTo: ['CrmDeal'], isHome: true },
    people: { opens: 'CrmPeople' },
    contacts: { opens: 'CrmPeople' },
    forecasts: { opens: 'CrmForecast' },
    forecast: { opens: 'CrmForecast' },
    leads: { opens: 'CrmLeads' },
    import: { opens: 'CrmImport' },
  },
};
