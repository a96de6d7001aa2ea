import type { Website } from '@/shared/site';

import type { RestClient } from './rest';

export const siteOperations = (rest: RestClient) => ({
  listWebsites: () => rest.get<{ websites: Website[] }>('/site/websites'),
});
