import type { PortalInsights, PortalOverview } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import type { Org } from '../core/store';
import { openQuestions } from './questions';
import { asks, type CountedEvent, counts, needPortal, newestSpec, pages, portals, type StoredPortal } from './records';
import { listBranches } from './reviews';
import { viewPortal } from './sites';

const dayBefore = (days: number) =>
  fromNow(-days * DAY)
    .toISOString()
    .slice(0, 10);

/** Counts what a reader did. Nothing is kept of who it was. */
export function count(org: Org, portalId: string, what: CountedEvent, pageId = '') {
  const day = dayBefore(0);
  const id = [portalId, day, what, pageId].join(' ');
  counts(org).put({ id, portalId, what, pageId, day, total: (counts(org).find(id)?.total ?? 0) + 1 });
}

function countsOf(org: Org, portalId: string, what: CountedEvent, from = '') {
  const days = counts(org).where({ portalId, what }, { by: 'day', from });
  return { days, total: days.reduce((sum, { total }) => sum + total, 0) };
}

/** The page views of the last 30 days, of which today is one. */
const viewsOf = (org: Org, portalId: string) => countsOf(org, portalId, 'view', dayBefore(29));

function topPages(org: Org, portalId: string) {
  const views = new Map<string, number>();
  for (const { pageId, total } of viewsOf(org, portalId).days) views.set(pageId, (views.get(pageId) ?? 0) + total);
  return [...views]
    .sort(([, one], [, other]) => other - one)
    .flatMap(([id, total]) => {
      const page = pages(org).find(id);
      return page ? { path: page.path, title: page.title, views: total } : [];
    })
    .slice(0, 5);
}

const figuresOf = (org: Org, portalId: string) => ({
  pageViews30d: viewsOf(org, portalId).total,
  publishedPages: pages(org).count({ portalId, status: 'published' }),
  asksResolved: asks(org).count({ portalId, resolved: true }),
  asksTotal: asks(org).count({ portalId }),
  searchesMissed: countsOf(org, portalId, 'missed').total,
});

export function insights(org: Org, id: string): PortalInsights {
  const { id: portalId } = needPortal(org, id);
  return {
    ...figuresOf(org, portalId),
    draftPages: pages(org).count({ portalId, status: 'draft' }),
    helpful: countsOf(org, portalId, 'helpful').total,
    notHelpful: countsOf(org, portalId, 'not helpful').total,
    topPages: topPages(org, portalId),
  };
}

/** What somebody should look at, in sentences. */
function attentionTo(org: Org, portal: StoredPortal) {
  const { id: portalId, name, domain, domainStatus } = portal;
  const spec = newestSpec(org, portalId);
  const waiting = listBranches(org, portalId).filter(({ state }) => state !== 'merged');
  const items = [
    ...(spec && spec.errorCount > 0 ? [[`Spec ${spec.version} has lint errors`, 'API reference lists them.']] : []),
    ...waiting.map(({ name: branch, state }) =>
      state === 'approved'
        ? [`“${branch}” is approved`, 'Merge it in Reviews.']
        : [`“${branch}” waits for a review`, 'Approve it in Reviews.'],
    ),
    ...openQuestions(org, portal).map((question) => [`“${question}”`, 'Its readers find no page about this.']),
    ...(domainStatus === 'missing' ? [[`${domain} does not lead here`, 'Settings say which record is missing.']] : []),
  ];
  return items.map(([title = '', detail = ''], index) => ({
    id: [portalId, index].join(' '),
    title,
    detail: `${detail} (${name})`,
  }));
}

export function overview(org: Org): PortalOverview {
  const all = portals(org).all();
  const figures = all.map(({ id }) => figuresOf(org, id));
  const sum = (name: keyof ReturnType<typeof figuresOf>) => figures.reduce((total, figure) => total + figure[name], 0);
  return {
    portals: all.map((portal) => viewPortal(org, portal)),
    pageViews30d: sum('pageViews30d'),
    publishedPages: sum('publishedPages'),
    asksResolved: sum('asksResolved'),
    asksTotal: sum('asksTotal'),
    searchesMissed: sum('searchesMissed'),
    attention: all.flatMap((portal) => attentionTo(org, portal)),
  };
}
