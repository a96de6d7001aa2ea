/*
 * Answers visitors who hold a public link, once with JSON under /drive/public and once with HTML
 * pages under /drive. Both sets of routes first turn the token, and the id of something below the
 * linked node if one is given, into a node and its path through `reachByLink`. That path starts at
 * the linked node, so neither breadcrumbs nor page headings name a folder above it. File pages
 * point at the content route for their bytes, so its address and the one in `filePage` must change
 * together.
 */
import { type DriveListing, publicDriveQuerySchema } from '@/shared';
import { formatBytes } from '@/shared/basics/bytes';

import type { VisitorDoors } from '../core/doors';
import { html, Page } from '../core/page';
import { ownerName } from '../core/people';
import { refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org, Store } from '../core/store';
import { holderOf, isTrashed, pathTo } from './access';
import { contentOf } from './content';
import { inFolder } from './listing';
import { nodes, type StoredNode } from './nodes';
import { asSeenBy } from './view';

const gone = () => refuse(404, 'This link no longer works. Ask the person who sent it for a new one.');

/** What a link leads to, or something in the folder that it leads to, while its owner works here. */
function reachByLink(store: Store, token: string, id?: string) {
  // `gone` throws, so the lines after it can count on a value.
  const { org, id: linked } = store.published('drive', token) ?? gone();
  const node = nodes(org).find(id ?? linked) ?? gone();
  const path = pathTo(org, node);
  // The id in the address may belong to anything in the organization, so it counts only if the
  // linked node lies on its path. With a link on B in A › B › C, asking for C gives 1 and leaves B
  // › C; asking for A gives -1 and is refused.
  const start = path.findIndex((step) => step.id === linked);
  // Takes the whole path, not the part below the link, so a trashed folder further up closes the
  // link too.
  const isOpen = start >= 0 && !isTrashed(path) && findPerson(org, holderOf(path) ?? '');
  return isOpen ? { org, node, path: path.slice(start) } : gone();
}

/**
 * A link to a single file lists that file as its one entry.
 */
const contentsOf = (org: Org, node: StoredNode) => (node.kind === 'folder' ? inFolder(org, node.id) : [node]);

/** Somebody who has nothing but the link. */
const STRANGER = { id: '', email: '', roles: [], orgId: '', isPlatform: false };

export function publicDriveRoutes(open: VisitorDoors) {
  open.get('/drive/public/:token', publicDriveQuerySchema, ({ store, params, query }): DriveListing => {
    const { org, node, path } = reachByLink(store, params.token, query.parentId);
    return {
      nodes: contentsOf(org, node).map(asSeenBy(org, STRANGER)),
      breadcrumbs: path.map(({ id, name }) => ({ id, name })),
      parentId: node.kind === 'folder' ? node.id : null,
    };
  });
  open.get('/drive/public/:token/files/:id/content', ({ store, params }) => {
    const { org, node } = reachByLink(store, params.token, params.id);
    // A folder has no content, so asking for its bytes ends in the same 404.
    return node.content ? contentOf(org, node, node.content) : gone();
  });
}

const row = (token: string, { id, name, kind, content }: StoredNode) =>
  html`<p class="card"><a href="/drive/${token}/${id}">${name}</a><br>
  <span class="muted">${kind === 'folder' ? 'Folder' : formatBytes(content?.size)}</span></p>`;

const folderPage = (org: Org, token: string, folder: StoredNode) => {
  const contents = contentsOf(org, folder);
  return contents.length > 0
    ? contents.map((node) => row(token, node))
    : html`<p class="muted">This folder is empty.</p>`;
};

function filePage(token: string, { id, name, content }: StoredNode) {
  const address = `/api/v1/drive/public/${token}/files/${id}/content`;
  // Other types, SVG among them, get the download button without a preview.
  const isPicture = /^image\/(png|jpeg|gif|webp)$/.test(content?.mime ?? '');
  return html`${isPicture ? html`<p><img src="${address}" alt="" style="max-width: 100%; border-radius: 1rem"></p>` : ''}
  <p class="muted">${formatBytes(content?.size)}</p>
  <p><a class="button" href="${address}" download="${name}">Download</a></p>`;
}

/** What people see who open a public link: a file with its download, or a folder to walk through. */
export function publicDrivePages(open: VisitorDoors) {
  const show = (store: Store, token: string, id?: string) => {
    const { org, node, path } = reachByLink(store, token, id);
    const above = path.slice(0, -1).map((step) => html`<a href="/drive/${token}/${step.id}">${step.name}</a> › `);
    // The first step is the linked node, which records who made the link. Deep inside a shared
    // folder, the page thus still names that person, or the linked node's owner where no maker is
    // recorded.
    const { ownerId, linkMadeBy = ownerId, linkMaker } = path[0] ?? node;
    return new Page(
      node.name,
      html`<p>${above}</p><h1>${node.name}</h1><p class="muted">Shared by ${ownerName(org, linkMadeBy, linkMaker)}</p>
      ${node.kind === 'folder' ? folderPage(org, token, node) : filePage(token, node)}`,
    );
  };
  open.get('/drive/:token', ({ store, params }) => show(store, params.token));
  open.get('/drive/:token/:id', ({ store, params }) => show(store, params.token, params.id));
}
