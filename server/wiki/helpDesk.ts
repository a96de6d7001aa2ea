import { cut } from '@/shared/basics/cut';

import type { Org } from '../core/store';
import { createArticle, findArticle, followArticle, hasText } from '../support/articles';
import { withoutBrackets } from './brackets';
import type { StoredPage } from './records';
import type { StoredSpace } from './spaces';

/** What the help desk has of a page: the text as it was published, for customers as long as its space is public. */
const articleOf = ({ live, restricted }: StoredPage, { visibility, name }: StoredSpace) => ({
  title: live?.title ?? '',
  body: withoutBrackets(live?.body ?? ''),
  category: cut(name, 80),
  published: live !== null && visibility === 'public' && !restricted,
});

type PageInSpace = { page: StoredPage; space: StoredSpace };

/** Passes on to the help desk what has changed. What the desk has corrected, taken back or deleted stays so. */
export function publishToHelpDesk(org: Org, before: PageInSpace, { page, space }: PageInSpace): StoredPage {
  const article = articleOf(page, space);
  if (page.articleId) followArticle(org, page.articleId, articleOf(before.page, before.space), article);
  else if (article.published) return { ...page, articleId: createArticle(org, { ...article, tags: ['wiki'] }).id };
  return page;
}

/** Withdraws the article of a page that leaves its space. The page is published anew where it goes. */
export function withdrawPage(org: Org, page: StoredPage, space: StoredSpace): StoredPage {
  const article = articleOf(page, space);
  if (page.articleId) followArticle(org, page.articleId, article, { ...article, published: false });
  return { ...page, live: null, articleId: undefined, status: 'draft' };
}

/** The reason why customers read something else than the page. */
export function deskNote(org: Org, page: StoredPage, space: StoredSpace) {
  const article = articleOf(page, space);
  if (!page.articleId || !article.published) return undefined;
  const stored = findArticle(org, page.articleId);
  if (!stored) return 'The help desk has deleted its article of this page.';
  if (!stored.published) return 'The help desk has taken its article of this page off the public site.';
  return hasText(stored, article)
    ? undefined
    : 'The help desk has its own text of this page, and keeps it when you publish.';
}
