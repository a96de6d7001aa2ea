import { createPortalChangelogSchema, createPortalSchema, savePortalPageSchema, savePortalSpecSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { listPages, publishDrafts, savePage } from '../portal/docPages';
import { count } from '../portal/figures';
import { importMarkdown } from '../portal/import';
import { ask } from '../portal/questions';
import { addReview, createBranch } from '../portal/reviews';
import { generateSdk } from '../portal/sdk/sdks';
import { createPortal, updatePortal } from '../portal/sites';
import { createEntry, saveSpec } from '../portal/specs';
import { daysAgo } from './ago';
import { GUIDES, INTERNAL, QUESTIONS, RETURNS, SPECS } from './guides';
import { personAt } from './people';

/** How often a guide was read on each of the days. */
const VIEWS: Record<string, number> = { start: 11, stock: 8, orders: 5, photographs: 3 };

function writeGuides(org: Org, portalId: string) {
  importMarkdown(org, portalId, GUIDES, {});
  publishDrafts(org, portalId, {});
  for (const { id, ...page } of listPages(org, portalId))
    if (page.path.endsWith('trade-prices'))
      savePage(org, id, accept(savePortalPageSchema, { ...page, audience: 'partner' }));
}

function describeApi(org: Org, portalId: string) {
  const [before, after] = SPECS.map((spec) => saveSpec(org, portalId, accept(savePortalSpecSchema, spec)));
  const entry = {
    version: '1.1.0',
    title: 'Photographs, and orders that can be cancelled',
    body: 'The printed catalogue is no longer made. `GET /lamps` has all that was in it.',
    fromSpecId: before?.id,
    toSpecId: after?.id,
  };
  createEntry(org, portalId, accept(createPortalChangelogSchema, entry));
  generateSdk(org, portalId, 'typescript');
}

function readGuides(org: Org, portalId: string) {
  const guides = listPages(org, portalId).filter(({ audience }) => audience === 'public');
  for (let days = 24; days > 0; days -= 3)
    at(daysAgo(days), () => {
      for (const { id, path } of guides)
        for (let view = VIEWS[path.slice('/guides/'.length)] ?? 0; view > 0; view--) count(org, portalId, 'view', id);
      count(org, portalId, days % 2 ? 'helpful' : 'found', guides[0]?.id);
    });
  count(org, portalId, 'not helpful', guides[1]?.id);
  count(org, portalId, 'missed');
  for (const question of QUESTIONS) ask(org, portalId, question);
}

/** Wickford tells shops how to order by program. A guide waits for a review, and another portal is for the studio alone. */
export function fillPortals(store: Store, org: Org) {
  const create = (portal: object) => createPortal(store, org, accept(createPortalSchema, portal)).id;
  const trade = create({
    name: 'Trade API',
    slug: 'wickford-trade',
    description: 'For shops that sell our lamps: what is in stock, orders and photographs.',
  });
  updatePortal(store, org, trade, { status: 'live' });
  writeGuides(org, trade);
  describeApi(org, trade);
  readGuides(org, trade);

  importMarkdown(org, trade, RETURNS, {});
  const pageIds = listPages(org, trade).flatMap(({ id, status }) => (status === 'draft' ? id : []));
  const { id: branch } = createBranch(org, trade, { name: 'Returns', pageIds });
  addReview(org, personAt(org, 'Maya'), branch, { decision: 'comment', body: 'Does the driver go to Scotland, too?' });

  const studio = create({ name: 'Inside the lamps', slug: 'wickford-inside', accessMode: 'internal' });
  importMarkdown(org, studio, INTERNAL, {});
}
