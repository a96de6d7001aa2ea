import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createPortalBranchSchema,
  memberName,
  type PortalBranch,
  type PortalReview,
  type portalReviewSchema,
  type SessionUser,
} from '@/shared';

import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { digest } from '../core/tokens';
import { checkReaders, publishPages } from './docPages';
import { branches, needPortal, pages, reviews, type StoredBranch } from './records';

const needBranch = (org: Org, id: string) => branches(org).need(id, 'This branch no longer exists.');
/** The pages of a branch that nobody has deleted since. */
const pagesIn = (org: Org, { pageIds }: StoredBranch) => pageIds.flatMap((id) => pages(org).find(id) ?? []);

/** The texts of a branch, as its reviewers have them before them. */
export const textsOf = (org: Org, branch: StoredBranch) =>
  digest(JSON.stringify(pagesIn(org, branch).map(({ title, path, audience, body }) => [title, path, audience, body])));
const isApproved = (org: Org, branch: StoredBranch) =>
  reviews(org).count({ branchId: branch.id, decision: 'approve', texts: textsOf(org, branch) }) > 0;

const viewBranch = (org: Org, branch: StoredBranch): PortalBranch => ({
  id: branch.id,
  name: branch.name,
  texts: textsOf(org, branch),
  state: branch.merged ? 'merged' : isApproved(org, branch) ? 'approved' : 'open',
  pageTitles: pagesIn(org, branch).map(({ title }) => title),
});

/** All branches, the newest first. */
export const listBranches = (org: Org, portalId: string) =>
  branches(org)
    .where({ portalId: needPortal(org, portalId).id }, { descending: true })
    .map((branch) => viewBranch(org, branch));

export function createBranch(org: Org, id: string, { name, pageIds = [] }: output<typeof createPortalBranchSchema>) {
  const { id: portalId } = needPortal(org, id);
  for (const pageId of pageIds)
    pages(org).need(pageId, 'A page of this branch is no longer in the portal.', (page) => page.portalId === portalId);
  return viewBranch(org, branches(org).put({ id: randomUUID(), portalId, name, pageIds, merged: false }));
}

export const listReviews = (org: Org, branchId: string): PortalReview[] =>
  reviews(org)
    .where({ branchId: needBranch(org, branchId).id })
    .map(({ id, authorName, decision, body }) => ({ id, authorName, decision, body }));

/** Refuses to go on with texts that the person has not read. The screen names their pages, and shows them elsewhere. */
const checkRead = (org: Org, branch: StoredBranch, step: object) =>
  checkSeen(
    { texts: textsOf(org, branch) },
    step,
    `The pages of “${branch.name}” say something else by now. Read them again, then go on.`,
  );

export function addReview(org: Org, user: SessionUser, branchId: string, review: output<typeof portalReviewSchema>) {
  const branch = needBranch(org, branchId);
  const texts = textsOf(org, branch);
  if (review.decision === 'approve') checkRead(org, branch, review);
  const about = { portalId: branch.portalId, branchId, texts, authorName: memberName(user) };
  reviews(org).put({ ...review, ...about, id: randomUUID() });
}

/** Publishes the pages of a branch that somebody has approved. */
export function mergeBranch(org: Org, id: string, step: object) {
  const branch = needBranch(org, id);
  if (branch.merged) refuse(409, `“${branch.name}” has been merged already.`);
  if (!isApproved(org, branch))
    refuse(409, `“${branch.name}” needs an approval of its present texts before it can be merged.`);
  checkRead(org, branch, step);
  checkReaders(org, branch.portalId, step);
  publishPages(org, branch.portalId, pagesIn(org, branch));
  branches(org).put({ ...branch, merged: true });
}
