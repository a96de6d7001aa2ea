/*
 * Maps the support module's menu paths to the screens they open, checked against the route names
 * in SupportRoutes.
 */
import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { SupportRoutes } from './routes';

export const supportMenu: ModuleMenu<SupportRoutes> = {
  entries: {
    '': {
      opens: 'SupportList',
      // The queue screens share one route, so the path has to match as well as the screen.
      isMarked: ({ isOn, pathOf }, path) =>
        isOn('SupportList', 'SupportDetail', 'SupportCompose') && pathOf('SupportList') === path,
    },
    kb: { opens: 'SupportKb', leadsTo: ['SupportKbEdit'] },
    macros: { opens: 'SupportMacros' },
    automations: { opens: 'SupportAutomations' },
    reports: { opens: 'SupportReports' },
  },
};
