import { z } from 'zod';

import { isOpen, portalPublicEventSchema } from '@/shared';
import { queryNumber, text } from '@/shared/fields.rules';

import { isSwitchedOff } from '../core/access';
import type { VisitorDoors } from '../core/doors';
import { toHtml } from '../core/markdown';
import { html, Page, Redirect } from '../core/page';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { pageAt } from './docPages';
import { count } from './figures';
import { excerpt, searchPages } from './questions';
import { pages, portals, type StoredPage, type StoredPortal } from './records';
import { listChangelog, newestApi } from './specs';

const gone = () => refuse(404, 'There is nothing to read at this address. Ask the people who gave it to you.');

/** A portal that everybody may read. Partners and staff read theirs in the app. */
function findPortal(store: Store, slug: string) {
  const { org, id } = store.published('portal', slug.toLowerCase()) ?? gone();
  const portal = portals(org).find(id);
  return portal && isOpen(portal) && !isSwitchedOff(org, 'portal') ? { org, portal } : gone();
}

const FOR_READERS = { status: 'published', audience: 'public' } as const;
const isForReaders = ({ status, audience }: StoredPage) =>
  status === FOR_READERS.status && audience === FOR_READERS.audience;

const home = ({ slug }: StoredPortal) => `/read/${slug}`;

const link = (portal: StoredPortal, { path, title }: Pick<StoredPage, 'path' | 'title'>) =>
  html`<a href="${home(portal)}${path}">${title}</a>`;

const searchForm = (portal: StoredPortal, question = '') => html`<form action="${home(portal)}" role="search">
  <input type="search" name="q" value="${question}" aria-label="Search these pages" placeholder="Search these pages" maxlength="200" required>
  <button class="button">Search</button></form>`;

function results(org: Org, portal: StoredPortal, question: string) {
  const found = searchPages(org, portal, question);
  count(org, portal.id, found.length > 0 ? 'found' : 'missed');
  return html`<h1>${question}</h1>${searchForm(portal, question)}
    ${found.map((page) => html`<p class="card">${link(portal, page)}<br>${excerpt(page, question)}</p>`)}
    ${found.length === 0 ? html`<p>No page has these words. Try fewer or other ones.</p>` : ''}
    <p><a href="${home(portal)}">${portal.name}</a></p>`;
}

/** How many changes a page tells of. To write out hundreds takes seconds, and everybody waits meanwhile. */
const MOST_CHANGES = 10;

function contents(org: Org, portal: StoredPortal, told: number) {
  const guides = pages(org).where({ portalId: portal.id, ...FOR_READERS }, { by: 'path', without: ['body'] });
  const api = newestApi(org, portal.id);
  const untold = listChangelog(org, portal.id, told + MOST_CHANGES + 1).slice(told);
  const changes = untold.slice(0, MOST_CHANGES);
  return html`<h1>${portal.name}</h1><p class="typed">${portal.description}</p>${searchForm(portal)}
    ${guides.length > 0 ? html`<h2>Guides</h2><ul>${guides.map((page) => html`<li>${link(portal, page)}</li>`)}</ul>` : ''}
    ${api ? html`<h2>API reference</h2><p class="muted">Version ${api.version}${api.serverUrl ? ` · ${api.serverUrl}` : ''}</p>` : ''}
    ${api?.operations.map(({ method, path, summary }) => html`<p class="card"><code>${method.toUpperCase()} ${path}</code><br>${summary}</p>`)}
    ${changes.length > 0 ? html`<h2>Changelog</h2>` : ''}
    ${changes.map(
      ({
        version,
        title,
        body,
        diff,
      }) => html`<section class="card"><b>${version} · ${title}</b>${toHtml(body, home(portal))}
      ${diff.map(({ kind, method, path }) => html`${kind}: <code>${method.toUpperCase()} ${path}</code><br>`)}</section>`,
    )}
    ${untold.length > changes.length ? html`<p><a href="${home(portal)}?told=${told + MOST_CHANGES}">Earlier changes</a></p>` : ''}`;
}

const FEEDBACK = html`<form method="post"><p>Did this page help?
  <button class="button" name="helpful" value="true">Yes</button>
  <button class="button" name="helpful" value="false">No</button></p></form>`;

const article = (portal: StoredPortal, { title, body }: StoredPage, isThanked: boolean) =>
  html`<p><a href="${home(portal)}">${portal.name}</a></p><h1>${title}</h1>${toHtml(body, home(portal))}<hr>
    ${isThanked ? html`<p>Thank you. We read the figures.</p>` : FEEDBACK}`;

const { query } = portalPublicEventSchema.shape;

/** What readers outside see of a live public portal: its contents, its pages and a search. */
export function readerPages(open: VisitorDoors) {
  open.get(
    '/read/:slug',
    z.object({ q: query, told: queryNumber(0, 1e6).default(0) }),
    ({ store, params, query: { q, told } }) => {
      const { org, portal } = findPortal(store, params.slug);
      return new Page(portal.name, q ? results(org, portal, q) : contents(org, portal, told), { pictures: '*' });
    },
  );

  const find = (store: Store, params: { slug: string }) => {
    const { org, portal } = findPortal(store, params.slug);
    const path = `/${(params as { '*'?: string })['*']}`;
    const page = pageAt(org, portal.id, path, isForReaders);
    if (page) return { org, portal, page, path };
    return path === '/' ? { org, portal } : gone();
  };
  open.get('/read/:slug/*', z.object({ thanks: text().optional() }), ({ store, params, query: { thanks } }) => {
    const { org, portal, page, path } = find(store, params);
    if (!page) return new Redirect(home(portal));
    if (page.path !== path) return new Redirect(home(portal) + encodeURI(page.path));
    if (!thanks) count(org, portal.id, 'view', page.id);
    return new Page(page.title, article(portal, page, Boolean(thanks)), { pictures: '*' });
  });
  open.post('/read/:slug/*', z.object({ helpful: z.enum(['true', 'false']) }), ({ store, params, body }) => {
    const { org, portal, page } = find(store, params);
    if (!page) return gone();
    count(org, portal.id, body.helpful === 'true' ? 'helpful' : 'not helpful', page.id);
    return new Redirect(`${home(portal)}${encodeURI(page.path)}?thanks=1`);
  });
}
