import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { addressOf, isOpen, type PortalDocPage, type PortalPreview, type savePortalPageSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { needPortal, newestSpec, pages, redirects, type StoredPage } from './records';

const needPage = (org: Org, id: string) => pages(org).need(id, 'This page is no longer in the portal.');

export const asListed = ({ portalId: _, ...page }: StoredPage): PortalDocPage => page;

export const listPages = (org: Org, portalId: string) =>
  pages(org)
    .where({ portalId: needPortal(org, portalId).id }, { by: 'path' })
    .map(asListed);

/** Refuses to publish while the portal's API description has errors, where it asks for that. */
function checkPublishing(org: Org, portalId: string) {
  const spec = newestSpec(org, portalId);
  if (spec && spec.errorCount > 0 && needPortal(org, portalId).blockPublishOnLint)
    refuse(409, `Mend the lint errors of spec ${spec.version} first. This portal publishes no pages before.`);
}

/** Refuses to publish for everybody what was meant for colleagues: the portal may have been opened meanwhile. */
export function checkReaders(org: Org, portalId: string, step: object) {
  const refusal = 'Everybody can read this portal by now. If that is right, try again.';
  if (isOpen(needPortal(org, portalId))) checkSeen({ isOpen: true }, step, refusal);
}

function writePage(org: Org, page: StoredPage) {
  const [other] = pages(org)
    .where({ portalId: page.portalId, path: page.path })
    .filter(({ id }) => id !== page.id);
  if (other) refuse(409, `“${other.title}” has the path ${page.path} already. Choose another one.`);
  if (page.status === 'published') checkPublishing(org, page.portalId);
  return pages(org).put(page);
}

type PageInput = output<typeof savePortalPageSchema>;

export const createPage = (org: Org, portalId: string, page: PageInput) =>
  writePage(org, {
    audience: 'public',
    status: 'draft',
    ...page,
    id: randomUUID(),
    portalId: needPortal(org, portalId).id,
  });

/** A new page whose path names only its folder stands there under its title: /guides/ becomes /guides/opening-hours. */
export function addPage(org: Org, portalId: string, page: PageInput) {
  if (page.status === 'published') checkReaders(org, portalId, page);
  const isWhole = page.path === '/' || !page.path.endsWith('/');
  const path = isWhole ? page.path : `${page.path}${addressOf(page.title, 60) || 'page'}`;
  return createPage(org, portalId, { ...page, path });
}

export function savePage(org: Org, id: string, input: PageInput) {
  const before = needPage(org, id);
  const after = { ...before, ...onNewest(before, input) };
  const { status, audience, ...content } = before;
  const unread = after.audience === audience ? content : { ...content, audience };
  if (after.status === 'published') checkReaders(org, before.portalId, input);
  if (after.status === 'published' && status === 'draft') checkSeen(unread, input); // Nobody publishes what they have not read.
  return writePage(org, after);
}

export function deletePage(org: Org, id: string, step: object) {
  checkSeen(needPage(org, id), step);
  pages(org).remove(id);
}

export function publishPages(org: Org, portalId: string, drafts: StoredPage[]) {
  if (drafts.length > 0) checkPublishing(org, portalId);
  for (const page of drafts) pages(org).put({ ...page, status: 'published' });
}

export function publishDrafts(org: Org, portalId: string, step: object) {
  const drafts = pages(org).where({ portalId: needPortal(org, portalId).id, status: 'draft' }, { by: 'path' });
  checkSeen({ drafts: drafts.map(asListed) }, step);
  checkReaders(org, portalId, step);
  publishPages(org, portalId, drafts);
  return { published: drafts.length };
}

/** How often a page's moves are followed. Whoever moves it more often has given it its old paths back. */
const MOST_MOVES = 500;

/**
 * The page at a path, or at the first one that it leads to, even if redirects go in a circle. A page that somebody does
 * not see, such as a draft at the old path, is not in their way.
 */
export function pageAt(org: Org, portalId: string, path: string, isSeen: (page: StoredPage) => boolean = () => true) {
  const seen = new Set<string>();
  for (let at: string | undefined = path; at !== undefined && !seen.has(at) && seen.size < MOST_MOVES; ) {
    const page = pages(org).where({ portalId, path: at }).find(isSeen);
    if (page) return page;
    seen.add(at);
    at = redirects(org).where({ portalId, fromPath: at })[0]?.toPath;
  }
  return undefined;
}

export function preview(org: Org, portalId: string, path: string): PortalPreview {
  const page = path ? pageAt(org, needPortal(org, portalId).id, path) : undefined;
  return {
    pages: listPages(org, portalId).map(({ id, title, path: place, status }) => ({ id, title, path: place, status })),
    page: page && { title: page.title, body: page.body },
  };
}
