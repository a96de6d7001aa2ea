import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createKbArticleSchema, KbArticle, KbCriteria, updateKbArticleSchema } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';

const articles = (org: Org) => org.records<KbArticle & { updatedAt: string }>('kb-article');

export const getArticle = (org: Org, id: string) => articles(org).need(id, 'This article no longer exists.');

const keep = (org: Org, article: KbArticle): KbArticle =>
  articles(org).put({ ...article, updatedAt: now().toISOString() });

export const createArticle = (org: Org, { category = null, ...about }: output<typeof createKbArticleSchema>) =>
  keep(org, { ...about, category, id: randomUUID() });

export const updateArticle = (org: Org, id: string, changes: output<typeof updateKbArticleSchema>) =>
  keep(org, { ...getArticle(org, id), ...changes });

export const deleteArticle = (org: Org, id: string) => articles(org).remove(getArticle(org, id).id);

const textOf = ({ title, body, category, tags }: KbArticle) => [title, body, category, ...tags].join(' ').toLowerCase();

/**
 * The articles that hold any of the words, the best one first.
 * A word says more when few of them hold it, and when it stands in the title.
 */
function search<Article extends KbArticle>(all: Article[], q: string): Article[] {
  const texts = all.map((article) => [article, textOf(article)] as const);
  const weights = new Map<Article, number>();
  for (const word of new Set(q.toLowerCase().match(/[\p{L}\p{N}]+/gu))) {
    const holding = texts.filter(([, text]) => text.includes(word));
    for (const [article] of holding) {
      const inTitle = article.title.toLowerCase().includes(word);
      weights.set(article, (weights.get(article) ?? 0) + (inTitle ? 2 : 1) / holding.length);
    }
  }
  return [...weights].sort(([, one], [, other]) => other - one).map(([article]) => article);
}

/** What was written last comes first, unless somebody looks for something. */
export function listArticles(org: Org, { q, published, category, limit = 50, offset = 0 }: KbCriteria) {
  const asked = articles(org)
    .where({}, { by: 'updatedAt', descending: true })
    .filter((article) => published === undefined || article.published === published)
    .filter((article) => !category || article.category === category);
  const found = q ? search(asked, q) : asked;
  return { articles: found.slice(offset, offset + limit), total: found.length };
}
