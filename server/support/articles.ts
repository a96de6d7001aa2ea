import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { ArticleList, createKbArticleSchema, KbArticle, KbCriteria, updateKbArticleSchema } from '@/shared';
import { cut } from '@/shared/basics/cut';

import { findAnswers } from '../core/answers';
import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { registerTexts } from '../core/records';
import type { Org } from '../core/store';

type StoredArticle = KbArticle & {
  updatedAt: string;
  /** Whether the desk has taken it back, so that it stays hidden when its page is closed and opened again. */
  isTakenBack?: boolean;
};

const articles = (org: Org) => org.records<StoredArticle>('kb-article');
registerTexts<StoredArticle>('kb-article', ({ title, body, category, tags }) =>
  [title, body, category, ...tags].join(' '),
);

export const findArticle = (org: Org, id: string) => articles(org).find(id);
export const getArticle = (org: Org, id: string) => articles(org).need(id, 'This article no longer exists.');

const keepArticle = (org: Org, article: Omit<StoredArticle, 'updatedAt'>): KbArticle =>
  articles(org).put({ ...article, updatedAt: now().toISOString() });

export const createArticle = (org: Org, { category = null, ...about }: output<typeof createKbArticleSchema>) =>
  keepArticle(org, { ...about, category, id: randomUUID() });

export function updateArticle(org: Org, id: string, changes: output<typeof updateKbArticleSchema>) {
  const before = getArticle(org, id);
  const after = { ...before, ...onNewest(before, changes) };
  const { title, body, published } = before;
  if (after.published && !published) checkSeen({ title, body }, changes); // Nobody publishes what they have not read.
  return keepArticle(org, after);
}

export function deleteArticle(org: Org, id: string, step: object) {
  const { updatedAt: _, ...article } = getArticle(org, id);
  checkSeen(article, step);
  articles(org).remove(id);
}

/**
 * Articles, the last written ones first, unless somebody looks for words. Where none holds all of them, as with the
 * subject of a ticket, those come that hold most.
 */
export function listArticles(
  org: Org,
  { about, q = about, published, category, limit = 50, offset = 0 }: KbCriteria,
): ArticleList {
  const find = (words?: string) =>
    articles(org).where(category ? { category } : {}, { by: 'updatedAt', descending: true, words, without: ['body'] });
  const whole = q ? findAnswers(q, find, 1) : find();
  const all = q && whole.length === 0 ? findAnswers(q, find) : whole;
  const found = published === undefined ? all : all.filter((article) => article.published === published);
  const page = found.slice(offset, offset + limit).flatMap(({ id }) => articles(org).find(id) ?? []);
  return {
    // Whoever asks for a few looks for an answer in them. The cards of a long list show two lines.
    articles: limit <= 10 ? page : page.map((article) => ({ ...article, body: cut(article.body, 500) })),
    total: found.length,
    drafts: all.filter((article) => !article.published).length,
    published: all.filter((article) => article.published).length,
  };
}

type About = Pick<KbArticle, 'title' | 'body' | 'category' | 'published'>;

export const hasText = (one: About, other: About) =>
  one.title.trim() === other.title.trim() && one.body.trim() === other.body.trim();

/** Passes on what another module has changed of its article, but for what the desk has changed itself. */
export function followArticle(org: Org, id: string, before: About, after: About) {
  const article = findArticle(org, id);
  if (!article) return; // The help desk has deleted the article.
  const { title, body } = hasText(article, before) ? after : article;
  const category = article.category === before.category ? after.category : article.category;
  const isTakenBack = before.published ? !article.published : article.isTakenBack;
  const isDesks = isTakenBack || article.published !== before.published;
  keepArticle(org, {
    ...article,
    title,
    body,
    category,
    isTakenBack,
    published: isDesks ? article.published : after.published,
  });
}
