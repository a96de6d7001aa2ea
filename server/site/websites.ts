import type { Website } from '@/shared';

import type { MemberDoors } from '../core/doors';
import type { Org } from '../core/store';

/** Websites are made elsewhere: here they are counted, and get their addresses. */
export const websites = (org: Org) => org.records<Website>('website');

export function siteRoutes(on: MemberDoors) {
  on.get('/site/websites', ({ org }) => ({ websites: websites(org).all() }));
}
