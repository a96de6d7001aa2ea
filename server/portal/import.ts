import { randomUUID } from 'node:crypto';

import { type PortalDocPage, type PortalImportResult, savePortalPageSchema } from '@/shared';

import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { asListed, createPage, savePage } from './docPages';
import { needPortal, pages, redirects } from './records';

/** The most pages of an import, as in the wiki. */
const MOST = 500;

type Section = { path: string; title: string; lines: string[] };

const HEAD = /^# +(\/[^|]*)\|(.*)$/;
const FENCE = /^ {0,3}(```|~~~)/;

/** Sections such as "# /guides/start | Getting started", and lines such as "@redirect /old /guides/start". */
function read(markdown: string) {
  const sections: Section[] = [];
  const moves: string[] = [];
  let fence = '';
  for (const line of markdown.split(/\r?\n/)) {
    const [, mark = ''] = FENCE.exec(line) ?? [];
    if (mark && (!fence || fence === mark)) fence = fence ? '' : mark;
    const [, path, title = ''] = (!fence && HEAD.exec(line)) || [];
    if (path) sections.push({ path, title, lines: [] });
    else if (!fence && line.startsWith('@redirect')) moves.push(line);
    else if (sections.length > 0) sections.at(-1)?.lines.push(line);
    else if (line.trim()) refuse(400, `“${line.slice(0, 60)}” belongs to no page. Begin with “# /path | Title”.`);
  }
  const count = Math.max(sections.length, moves.length);
  if (count > MOST) refuse(400, `This text has ${count} pages or redirects. Import at most ${MOST} at a time.`);
  const paths = sections.map(({ path }) => path.trim());
  const twice = paths.find((path, index) => paths.indexOf(path) < index);
  if (twice) refuse(400, `Two pages of this text have the path ${twice}. Give one of them another.`);
  return { sections, moves };
}

const readPath = (path: string, line: string) =>
  savePortalPageSchema.shape.path.safeParse(path).data ??
  refuse(400, `“${line}”: a path starts with / and has no spaces.`);

function storePage(org: Org, portalId: string, { lines, ...head }: Section) {
  const { data: page, error } = savePortalPageSchema.safeParse({ ...head, body: lines.join('\n').trim() });
  if (!page) return refuse(400, `“# ${head.path}|${head.title}”: ${error.issues[0]?.message}`);
  const [stored] = pages(org).where({ portalId, path: page.path });
  if (stored) savePage(org, stored.id, { ...page, status: 'draft' });
  else createPage(org, portalId, page);
  return stored ? 'updated' : 'created';
}

function storeRedirect(org: Org, portalId: string, line: string) {
  const [, from = '', to = '', ...more] = line.trim().split(/\s+/);
  if (more.length > 0) refuse(400, `“${line}” has more than an old and a new path.`);
  const [fromPath, toPath] = [readPath(from, line), readPath(to, line)];
  const [stored] = redirects(org).where({ portalId, fromPath });
  redirects(org).put({ id: stored?.id ?? randomUUID(), portalId, fromPath, toPath });
}

/** The pages whose place an import takes. They are lost with it, and leave the public portal until they are published. */
export function replacedBy(org: Org, id: string, markdown: string): PortalDocPage[] {
  const { id: portalId } = needPortal(org, id);
  const paths = new Set(read(markdown).sections.map(({ path }) => path.trim()));
  return [...paths].flatMap((path) => pages(org).where({ portalId, path }).map(asListed));
}

/** Imports all of a text or, if anything in it cannot be read, none. */
export function importMarkdown(org: Org, id: string, markdown: string, step: object): PortalImportResult {
  const { id: portalId } = needPortal(org, id);
  checkSeen({ replaced: replacedBy(org, id, markdown) }, step);
  const { sections, moves } = read(markdown);
  const outcomes = sections.map((section) => storePage(org, portalId, section));
  for (const line of moves) storeRedirect(org, portalId, line);
  const updated = outcomes.filter((outcome) => outcome === 'updated').length;
  return { created: outcomes.length - updated, updated, redirects: moves.length };
}

export const listRedirects = (org: Org, portalId: string) =>
  redirects(org)
    .where({ portalId: needPortal(org, portalId).id })
    .map(({ portalId: _, ...redirect }) => redirect);

export function deleteRedirect(org: Org, id: string, step: object) {
  checkSeen(redirects(org).need(id, 'This redirect no longer exists.'), step);
  redirects(org).remove(id);
}
