import { randomUUID } from 'node:crypto';

import type { PortalAskResult } from '@/shared';

import { excerptOf, findAnswers } from '../core/answers';
import { plainText } from '../core/markdown';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { createPage } from './docPages';
import { lint } from './lint';
import { asks, needPortal, pages, type StoredPage } from './records';
import { newestApi } from './specs';

const MOST = 5;

type Asked = Partial<StoredPage> & { portalId: string };

/** The published pages that answer a question, the best first. */
const findPages = (org: Org, among: Asked, question: string) =>
  findAnswers(question, (words) => pages(org).where({ ...among, status: 'published' }, { words, without: ['body'] }));

export const searchPages = (org: Org, among: Asked, question: string): StoredPage[] =>
  findPages(org, among, question)
    .slice(0, MOST)
    .flatMap(({ id }) => pages(org).find(id) ?? []);

export const excerpt = ({ body }: StoredPage, question: string) => excerptOf(plainText(body), question);

export function ask(org: Org, id: string, question: string): PortalAskResult {
  const { id: portalId } = needPortal(org, id);
  const found = searchPages(org, { portalId }, question);
  const resolved = found.length > 0;
  asks(org).put({ id: randomUUID(), portalId, question, resolved });
  const citations = found.map((page) => ({
    pageId: page.id,
    title: page.title,
    path: page.path,
    excerpt: excerpt(page, question),
  }));
  return { resolved, citations };
}

/** The latest questions that no published page answers to this day. */
export function openQuestions(org: Org, portalId: string) {
  const missed = asks(org).where({ portalId, resolved: false }, { descending: true, limit: MOST });
  const questions = [...new Set(missed.map(({ question }) => question))];
  return questions.filter((question) => findPages(org, { portalId }, question).length === 0);
}

function draft(org: Org, portalId: string, page: Pick<StoredPage, 'path' | 'title' | 'body'> & Partial<StoredPage>) {
  const [stored] = pages(org).where({ portalId: needPortal(org, portalId).id, path: page.path });
  if (stored) refuse(409, `There is a page for this already: “${stored.title}”.`);
  createPage(org, portalId, page);
}

const asPath = (text: string) =>
  text
    .toLowerCase()
    .split(/[^a-z0-9]+/)
    .filter(Boolean)
    .join('-')
    .slice(0, 100);

export function draftQuestion(org: Org, portalId: string, question = '') {
  const title = question || refuse(400, 'Type a question first.');
  const path = `/questions/${asPath(title) || randomUUID().slice(0, 8)}`;
  const body = `A reader asked: ${title}\n\nWrite the answer here.`;
  draft(org, portalId, { path, title: title.slice(0, 140), body });
}

/** Begins a page about the operations of the newest specification that lack something, for colleagues: it lists faults. */
export function draftGap(org: Org, portalId: string) {
  needPortal(org, portalId);
  const api = newestApi(org, portalId) ?? refuse(409, 'Save a spec first.');
  const findings = lint(api);
  if (findings.length === 0) refuse(409, `Spec ${api.version} has no lint findings.`);
  const lines = findings.map(({ method, path, message }) => `- \`${method.toUpperCase()} ${path}\`: ${message}`);
  const intro = `What the description of version ${api.version} leaves open:\n\n`;
  const path = `/reference/gaps-${asPath(api.version)}`;
  const title = `What version ${api.version} leaves open`;
  draft(org, portalId, { path, title, body: (intro + lines.join('\n')).slice(0, 100_000), audience: 'internal' });
}
