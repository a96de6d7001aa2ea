import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createPortalSchema, PortalSite, updatePortalSchema } from '@/shared';

import { isTaken, reserveAddress } from '../core/addresses';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { changeHostname, dropHostname, NO_HOSTNAME } from './hostname';
import { needPortal, newestSpec, pages, portals, removeParts, type StoredPortal } from './records';

/** Which share of its pages and operations have nothing left to do, in per cent. */
function healthOf(all: { pages: number; published: number; operations: number; findings: number }) {
  const total = all.pages + all.operations;
  return total === 0 ? 100 : Math.round((100 * (all.published + Math.max(0, all.operations - all.findings))) / total);
}

export function viewPortal(org: Org, portal: StoredPortal): PortalSite {
  const { id: portalId } = portal;
  const spec = newestSpec(org, portalId);
  const { operationCount = 0, errorCount = 0, warningCount = 0 } = spec ?? {};
  const guideCount = pages(org).count({ portalId });
  const health = healthOf({
    pages: guideCount,
    published: pages(org).count({ portalId, status: 'published' }),
    operations: operationCount,
    findings: errorCount + warningCount,
  });
  return { ...portal, guideCount, endpointCount: operationCount, health };
}

/** Refuses an address that another portal has: readers of all organisations share those under /read/. */
function takeAddress(store: Store, org: Org, slug: string, id: string) {
  if (isTaken(store, org, 'portal', slug, id)) refuse(409, `The address ${slug} is taken. Choose another one.`);
  org.publish('portal', slug, id);
}

export function createPortal(store: Store, org: Org, input: output<typeof createPortalSchema>): PortalSite {
  const { accessMode = 'public', description = '', ...about } = input;
  const id = randomUUID();
  takeAddress(store, org, about.slug, id);
  const portal: StoredPortal = { ...about, id, accessMode, description, status: 'draft', ...NO_HOSTNAME };
  return viewPortal(org, portals(org).put(portal));
}

export function updatePortal(store: Store, org: Org, id: string, input: output<typeof updatePortalSchema>) {
  const before = needPortal(org, id);
  const changes = onNewest(before, input);
  const { slug = before.slug, domain = before.domain } = changes;
  if (slug !== before.slug) {
    takeAddress(store, org, slug, id);
    reserveAddress(org, 'portal', before.slug);
  }
  portals(org).put({ ...before, ...changes, ...changeHostname(store, before, domain) });
}

export function deletePortal(store: Store, org: Org, id: string, step: object) {
  const portal = needPortal(org, id);
  const { health: _, domainStatus: __, domainDetail: ___, ...seen } = viewPortal(org, portal);
  checkSeen(seen, step);
  reserveAddress(org, 'portal', portal.slug);
  dropHostname(store, portal);
  removeParts(org, id);
  portals(org).remove(id);
}
