import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { WikiRoutes } from './routes';

export const wikiMenu: ModuleMenu<WikiRoutes> = {
  startsAfresh: true,
  entries: {
    '': { opens: 'WikiHome', leadsTo: ['WikiSpace', 'WikiPage'], isHome: true },
    reviews: { opens: 'WikiReviews' },
    insights: { opens: 'WikiInsights' },
    import: { opens: 'WikiImport' },
    settings: { opens: 'WikiSettings' },
    ask: { opens: 'WikiAsk' },
  },
};
