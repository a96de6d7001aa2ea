import type { output } from 'zod';

import type {
  PortalBranch,
  PortalChangelogEntry,
  PortalDocPage,
  PortalRedirect,
  PortalReview,
  PortalSdk,
  PortalSite,
  PortalSpec,
  updatePortalSchema,
} from '@/shared';

import { plainText } from '../core/markdown';
import { registerTexts } from '../core/records';
import type { Org } from '../core/store';

type Figures = 'guideCount' | 'endpointCount' | 'health';
export type StoredPortal = Omit<PortalSite, Figures> & Omit<output<typeof updatePortalSchema>, keyof PortalSite>;

const parts: string[] = [];

/** A kind of records that belong to a portal, and go with it. */
function part<Item extends { id: string }>(kind: string) {
  parts.push(kind);
  return (org: Org) => org.records<Item & { portalId: string }>(kind);
}

export type StoredPage = PortalDocPage & { portalId: string };
export type StoredBranch = Pick<PortalBranch, 'id' | 'name'> & { portalId: string; pageIds: string[]; merged: boolean };
export type CountedEvent = 'view' | 'found' | 'missed' | 'helpful' | 'not helpful';

export const portals = (org: Org) => org.records<StoredPortal>('portal');
export const pages = part<StoredPage>('portal-page');
registerTexts<StoredPage>('portal-page', ({ title, body }) => `${title} ${plainText(body)}`);
export const redirects = part<PortalRedirect>('portal-redirect');
export const specs = part<PortalSpec>('portal-spec');
export const newestSpec = (org: Org, portalId: string) =>
  specs(org).where({ portalId }, { descending: true, limit: 1 })[0];
/** The text of each specification, which lists need not read. */
export const documents = part<{ id: string; text: string }>('portal-document');
export const sdks = part<PortalSdk>('portal-sdk');
export const changelog = part<PortalChangelogEntry>('portal-change');
export const branches = part<StoredBranch>('portal-branch');
/** A review of a branch. An approval is for the texts that stood there then. */
export const reviews = part<PortalReview & { branchId: string; texts: string }>('portal-review');
export const asks = part<{ id: string; question: string; resolved: boolean }>('portal-ask');
/** How often readers did something on a day. */
export const counts = part<{ id: string; what: CountedEvent; pageId: string; day: string; total: number }>(
  'portal-count',
);

export function removeParts(org: Org, portalId: string) {
  for (const kind of parts) org.records<{ id: string; portalId: string }>(kind).removeWhere({ portalId });
}

export const needPortal = (org: Org, id: string) => portals(org).need(id, 'This portal no longer exists.');
