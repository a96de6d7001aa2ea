import { cut } from '@/shared/cut';

import type { Org } from '../core/store';
import { keepArticle } from '../support/articles';
import { withoutBrackets } from './brackets';
import type { StoredPage } from './records';
import type { StoredSpace } from './spaces';

/** The help desk has an article of every page that is published in a public space, for as long as it is public. */
export function publishToHelpDesk(org: Org, page: StoredPage, { visibility, name }: StoredSpace): StoredPage {
  const published = visibility === 'public' && !page.restricted;
  if (!page.live || !(published || page.articleId)) return page;
  const { title, body } = page.live;
  const about = { title, body: withoutBrackets(body), category: cut(name, 80), published, tags: ['wiki'] };
  return { ...page, articleId: keepArticle(org, about, page.articleId).id };
}
