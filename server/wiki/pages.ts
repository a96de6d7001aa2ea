import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { SessionUser, saveWikiPageSchema, updateWikiSpaceSchema } from '@/shared';
import { holds } from '@/shared/basics/holds';
import { byId } from '@/shared/basics/lists';

import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { publishToHelpDesk, withdrawPage } from './helpDesk';
import { keepLinks } from './links';
import { type ListedPage, pages, type StoredPage } from './records';
import { findSpace, mayWrite, needsApproval, type StoredSpace, spacesFor, updateSpace, writableSpace } from './spaces';

const maySee = (page: ListedPage, space: StoredSpace, user: SessionUser) =>
  (!page.restricted || [page.ownerId, space.ownerId, ...page.readerIds].includes(user.id)) &&
  (page.live !== null || mayWrite(space, user));

const asPublished = <Page extends ListedPage>(page: Page): Page => ({ ...page, ...page.live, status: 'published' });

/** A page as somebody reads it: whoever may write sees the text as it stands, everybody else what was published. */
const asRead = <Page extends ListedPage>(page: Page, space: StoredSpace, user: SessionUser): Page =>
  mayWrite(space, user) ? page : asPublished(page);

type Wanted = { spaceId?: string; words?: string; published?: boolean };

/**
 * All pages that a person can read, the last changed ones first. With words, those that hold them; whoever may not
 * write finds only what is published.
 */
export function pagesFor(
  org: Org,
  user: SessionUser,
  { spaceId, words, published = false }: Wanted = {},
): ListedPage[] {
  const spaces = byId(spacesFor(org, user));
  const isFound = ({ id, status }: ListedPage, isDraft: boolean) => {
    if (!words || status === 'published' || isDraft) return true;
    // The words may stand in a text that is not published yet.
    const { title = '', body = '' } = pages(org).find(id)?.live ?? {};
    return holds(`${title} ${body}`, words);
  };
  const listing = { by: 'updatedAt', descending: true, words, without: ['body', 'live.body'] } as const;
  return pages(org)
    .where(spaceId ? { spaceId } : {}, listing)
    .flatMap((page) => {
      const space = spaces.get(page.spaceId);
      if (!space || !maySee(page, space, user) || (published && !page.live)) return [];
      const isDraft = mayWrite(space, user) && !published;
      if (!isFound(page, isDraft)) return [];
      return isDraft ? page : asPublished(page);
    });
}

const gone = 'This page no longer exists.';

export function findPage(org: Org, user: SessionUser, id: string) {
  const page = pages(org).need(id, gone);
  const space = findSpace(org, user, page.spaceId);
  return maySee(page, space, user) ? { page: asRead(page, space, user), space } : refuse(404, gone);
}

function writablePage(org: Org, user: SessionUser, id: string) {
  const { page } = findPage(org, user, id);
  return { page, space: writableSpace(org, user, page.spaceId) };
}

function keepPage(org: Org, page: StoredPage): StoredPage {
  keepLinks(org, page);
  return pages(org).put({ ...page, updatedAt: now().toISOString() });
}

/** Begins a page. It is a draft until somebody publishes it. */
export function createPage(org: Org, user: SessionUser, input: output<typeof saveWikiPageSchema>): StoredPage {
  const { title, body = '', restricted = false, readerIds = [] } = input;
  return keepPage(org, {
    id: randomUUID(),
    spaceId: writableSpace(org, user, input.spaceId).id,
    title,
    body,
    restricted,
    readerIds,
    status: 'draft',
    live: null,
    ownerId: user.id,
    blocks: [],
    verifiedAt: null,
    updatedAt: '',
  });
}

/** Lets readers see the page as it stands now. */
function goLive(org: Org, page: StoredPage, space: StoredSpace): StoredPage {
  const live = { title: page.title, body: page.body };
  const after: StoredPage = { ...page, live, status: 'published', verifiedAt: now().toISOString() };
  return keepPage(org, publishToHelpDesk(org, { page, space }, { page: after, space }));
}

const READERS: Record<StoredSpace['visibility'], string> = {
  private: 'Fewer people',
  org: 'Everybody in your organization',
  public: 'Everybody',
};

/** Refuses to publish for others what was meant for a few: the space may have been opened meanwhile. */
const checkReaders = ({ visibility }: StoredSpace, step: object) =>
  checkSeen({ visibility }, step, `${READERS[visibility]} can read this space by now. If that is right, try again.`);

/** Keeps what somebody has written. Readers see it when it is published, and until then what was published before. */
export function savePage(
  org: Org,
  user: SessionUser,
  id: string,
  input: output<typeof saveWikiPageSchema>,
): StoredPage {
  const { page, space: before } = writablePage(org, user, id);
  const changes = onNewest(page, input);
  const { title, body = page.body, restricted = page.restricted, readerIds = page.readerIds } = changes;
  const space = writableSpace(org, user, changes.spaceId);
  const saved = { ...page, title, body, restricted, readerIds, spaceId: space.id };
  if (before.id !== space.id) return keepPage(org, withdrawPage(org, saved, before));
  const isAsPublished = title === page.live?.title && body === page.live.body;
  const status = isAsPublished ? 'published' : page.status === 'published' ? 'draft' : page.status;
  return keepPage(org, publishToHelpDesk(org, { page, space }, { page: { ...saved, status }, space }));
}

/** Publishes a page. Where its space wants approval, only the owner can, and others hand it in, as often as they like. */
export function publishPage(org: Org, user: SessionUser, id: string, step: object): StoredPage {
  const { page, space } = writablePage(org, user, id);
  checkSeen({ title: page.title, body: page.body }, step);
  checkReaders(space, step);
  if (page.status === 'published' || !needsApproval(space, user)) return goLive(org, page, space);
  return keepPage(org, { ...page, status: 'in_review', submittedBy: user.id });
}

/** Says that a page is still true. */
export function verifyPage(org: Org, user: SessionUser, id: string, step: object): StoredPage {
  const { page } = writablePage(org, user, id);
  checkSeen({ title: page.title, body: page.body }, step);
  if (page.status !== 'published') refuse(409, 'Publish this page first.');
  return pages(org).put({ ...page, verifiedAt: now().toISOString() });
}

/** Changes a space. Where its pages are no longer public, the help desk closes their articles. */
export function changeSpace(org: Org, user: SessionUser, id: string, changes: output<typeof updateWikiSpaceSchema>) {
  const before = findSpace(org, user, id);
  const space = updateSpace(org, user, id, changes);
  for (const page of pages(org).where({ spaceId: id })) {
    const after = publishToHelpDesk(org, { page, space: before }, { page, space });
    if (after.articleId !== page.articleId) pages(org).put(after);
  }
}
