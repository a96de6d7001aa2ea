import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { ShopRoutes } from './routes';

export const shopMenu: ModuleMenu<ShopRoutes> = {
  entries: {
    '': { opens: 'ShopStorefront', leadsTo: ['ShopOrders', 'ShopOrder'], isHome: true },
    products: { opens: 'ShopProducts', leadsTo: ['ShopProduct'] },
    payments: { opens: 'ShopPayments' },
    settings: { opens: 'ShopSettings' },
  },
};
