import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type {
  SessionUser,
  WikiAskResult,
  WikiInsights,
  WikiSearchResult,
  wikiAskSchema,
  wikiFeedbackSchema,
  wikiSearchSchema,
} from '@/shared';
import { DAY } from '@/shared/basics/durations';
import { byId } from '@/shared/basics/lists';

import { findAnswers, lineOf } from '../core/answers';
import { fromNow, now } from '../core/clock';
import type { Org } from '../core/store';
import { withoutBrackets } from './brackets';
import { findPage, pagesFor } from './pages';
import { pages } from './records';
import { spacesFor } from './spaces';
import { isOverdue } from './view';

/** A visit: somebody has read a page, searched for something or asked a question. */
type Visit = {
  id: string;
  kind: 'view' | 'search' | 'question';
  userId: string;
  at: string;
  /** What was looked for, and whether something was found. */
  query?: string;
  found?: boolean;
  helpful?: boolean;
};

const visits = (org: Org) => org.records<Visit>('wiki-visit');

const note = (org: Org, { id: userId }: SessionUser, about: Pick<Visit, 'kind' | 'query' | 'found'>) =>
  visits(org).put({ ...about, id: randomUUID(), userId, at: now().toISOString() });

const findPages = (org: Org, user: SessionUser, question: string, among = {}) =>
  findAnswers(question, (words) => pagesFor(org, user, { ...among, words }));

const MOST = 100;

export function searchWiki(
  org: Org,
  user: SessionUser,
  { q: query, spaceId }: output<typeof wikiSearchSchema>,
): WikiSearchResult {
  const found = findPages(org, user, query, { spaceId });
  note(org, user, { kind: 'search', query, found: found.length > 0 });
  return { hits: found.slice(0, MOST).map(({ id, title }) => ({ id, title })), total: found.length };
}

/** Answers with the passage that fits best of what has been published, and names the page. */
export function askWiki(
  org: Org,
  user: SessionUser,
  { question, spaceId }: output<typeof wikiAskSchema>,
): WikiAskResult {
  const [found] = findPages(org, user, question, { spaceId, published: true });
  const page = found && pages(org).find(found.id)?.live;
  const { id: eventId } = note(org, user, { kind: 'question', query: question, found: page !== undefined });
  const answer = page && (lineOf(page.body, question) || page.title);
  return {
    eventId,
    resolved: page !== undefined,
    answer: withoutBrackets(answer ?? ''),
    citations: page ? [{ title: page.title }] : [],
  };
}

export function rateAnswer(org: Org, { id }: SessionUser, { eventId, helpful }: output<typeof wikiFeedbackSchema>) {
  const visit = visits(org).need(eventId, 'This question is no longer known.', ({ userId }) => userId === id);
  visits(org).put({ ...visit, helpful });
}

export function countView(org: Org, user: SessionUser, id: string) {
  findPage(org, user, id);
  note(org, user, { kind: 'view' });
}

const MONTH = 30 * DAY;

export function wikiInsights(org: Org, user: SessionUser): WikiInsights {
  const recent = visits(org).where({}, { by: 'at', from: fromNow(-MONTH).toISOString(), descending: true });
  const spaces = byId(spacesFor(org, user));
  const published = pagesFor(org, user).filter(({ status }) => status === 'published');
  const verified = published.filter((page) => {
    const space = spaces.get(page.spaceId);
    return space && !isOverdue(page, space);
  });
  const missed = new Set(recent.filter(({ found }) => found === false).flatMap(({ query }) => query ?? []));
  /** Questions that are still open: somebody may have written the answer since. */
  const open = [...missed].slice(0, 30).filter((query) => findPages(org, user, query).length === 0);
  return {
    views30d: recent.filter(({ kind }) => kind === 'view').length,
    searches30d: recent.filter(({ kind }) => kind !== 'view').length,
    coverage: published.length > 0 ? Math.round((100 * verified.length) / published.length) : 0,
    note: 'What nobody finds is the next page to write.',
    failedSearches: open.slice(0, 10).map((query) => ({ query })),
  };
}
