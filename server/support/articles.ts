import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createKbArticleSchema, KbArticle, KbCriteria, updateKbArticleSchema } from '@/shared';

import { findAnswers } from '../core/answers';
import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import type { Org } from '../core/store';

const articles = (org: Org) => org.records<KbArticle & { updatedAt: string }>('kb-article');

export const getArticle = (org: Org, id: string) => articles(org).need(id, 'This article no longer exists.');

const keep = (org: Org, article: KbArticle): KbArticle =>
  articles(org).put({ ...article, updatedAt: now().toISOString() });

export const createArticle = (org: Org, { category = null, ...about }: output<typeof createKbArticleSchema>) =>
  keep(org, { ...about, category, id: randomUUID() });

export function updateArticle(org: Org, id: string, changes: output<typeof updateKbArticleSchema>) {
  const before = getArticle(org, id);
  return keep(org, { ...before, ...onNewest(before, changes) });
}

export const deleteArticle = (org: Org, id: string) => articles(org).remove(getArticle(org, id).id);

/** What was written last comes first, unless somebody looks for something. */
export function listArticles(org: Org, { q, published, category, limit = 50, offset = 0 }: KbCriteria) {
  const asked = articles(org)
    .where({}, { by: 'updatedAt', descending: true })
    .filter((article) => published === undefined || article.published === published)
    .filter((article) => !category || article.category === category);
  const textsOf = ({ title, body, category: topic, tags }: KbArticle) => ({
    title,
    text: [body, topic, ...tags].join(' '),
  });
  const found = q ? findAnswers(asked, q, textsOf, 0) : asked;
  return { articles: found.slice(offset, offset + limit), total: found.length };
}

/** Writes an article anew that another module keeps, or begins it. One that was deleted begins again. */
export function keepArticle(org: Org, about: output<typeof createKbArticleSchema>, id = ''): KbArticle {
  return articles(org).find(id) ? updateArticle(org, id, about) : createArticle(org, about);
}
