import type { Org } from '../core/store';
import { keepArticle } from '../support/articles';
import type { StoredPage } from './pages';
import type { StoredSpace } from './spaces';

/** The help desk has an article of every page that is published in a public space. */
export function publishToHelpDesk(org: Org, page: StoredPage, { visibility, name }: StoredSpace): StoredPage {
  if (visibility !== 'public' || page.restricted) return page;
  const { title, body } = page;
  const about = { title, body, category: name.slice(0, 80), published: true, tags: ['wiki'] };
  return { ...page, articleId: keepArticle(org, about, page.articleId).id };
}
