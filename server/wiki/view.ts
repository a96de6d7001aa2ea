import { hasModule, type SessionUser, type WikiPageDetail, type WikiPageSummary } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { now } from '../core/clock';
import { ownerName } from '../core/people';
import type { Org } from '../core/store';
import { deskNote } from './helpDesk';
import { linksAmong } from './links';
import { findPage, pagesFor } from './pages';
import type { ListedPage, StoredPage } from './records';
import { mayWrite, needsApproval, type StoredSpace } from './spaces';

export const isOverdue = ({ status, verifiedAt }: ListedPage, { verificationDays }: StoredSpace) =>
  status === 'published' && now().getTime() - Date.parse(verifiedAt ?? '') > verificationDays * DAY;

export function summarize(page: ListedPage, space: StoredSpace): WikiPageSummary {
  const state = {
    draft: page.live ? 'Unpublished changes' : 'Draft',
    in_review: 'In review',
    published: isOverdue(page, space) ? 'Check again' : 'Published',
  };
  return { id: page.id, title: page.title, pill: state[page.status] };
}

/** What a block counts, the module that it belongs to, and what is said under it. */
const SOURCES: Record<StoredPage['blocks'][number]['source'], [kind: string, module: string, note: string]> = {
  contacts: ['contact', 'contacts', 'People in Contacts'],
  deals: ['deal', 'crm', 'Deals in the CRM'],
  work: ['work-item', 'projects', 'Items in Work Management'],
  sheets: ['sheets', 'productivity', 'Spreadsheets'],
  tickets: ['ticket', 'support', 'Tickets in the Help Desk'],
  people: ['user', 'contacts', 'People in this organization'],
};

function showBlock(org: Org, user: SessionUser, { source, label }: StoredPage['blocks'][number]) {
  const [kind, module, note] = SOURCES[source];
  return hasModule(user, module)
    ? { source, label, note, count: org.records(kind).count({}) }
    : { source, label, note: 'You cannot open this module.', count: null };
}

export function showPage(org: Org, user: SessionUser, id: string): WikiPageDetail {
  const { page, space } = findPage(org, user, id);
  const { brokenOn, leadingTo } = linksAmong(org, user, pagesFor(org, user));
  return {
    ...summarize(page, space),
    spaceId: space.id,
    spaceName: space.name,
    body: page.body,
    ownerName: ownerName(org, page.ownerId),
    canWrite: mayWrite(space, user),
    approvalRequired: needsApproval(space, user),
    visibility: space.visibility,
    status: page.status,
    blocks: page.blocks.map((block) => showBlock(org, user, block)),
    backlinks: leadingTo(page).map((other) => ({ id: other.id, title: other.title })),
    broken: brokenOn(page),
    approved: space.approvalRequired && page.status !== 'published' ? page.live?.body : undefined,
    deskNote: mayWrite(space, user) ? deskNote(org, page, space) : undefined,
  };
}
