import type { Fields } from '@/shared/looseFields';

import { organizationOf } from './admin/organization';
import { rules, type StoredRule } from './automation/records';
import { now } from './core/clock';
import { onDue } from './core/jobs';
import { Refusal } from './core/refusals';
import { users } from './core/session';
import type { Org, Store } from './core/store';
import { forgetGrants } from './drive/sharing';
import { forms } from './forms/records';
import { watchComplaints } from './marketing/outcomes';
import { branches, reviews } from './portal/records';
import { textsOf } from './portal/reviews';
import { stores } from './shop/store';
import { forgetShares } from './suiteFiles/sharing';

/** Work that an older version had begun when it was stopped goes on under today's names. */
for (const [before, name, list] of [
  ['send a campaign to more readers', 'send a campaign to its readers', 'readerIds'],
  ['take more people onto a list', 'take people onto a list', 'people'],
  ['make more of the pages of an import', 'make the pages of an import', 'pages'],
] as const)
  onDue<Fields>(before, (org, { [list]: items, ...about }) =>
    org.schedule(name, now(), { about: about.id ?? about, items }),
  );

/** Rules knew the address in whose name they write, not the person. */
function nameAuthors(org: Org) {
  const people = users(org).all();
  for (const rule of rules(org).all() as (StoredRule & { author?: { email: string } })[]) {
    const author = people.find(({ email }) => email === rule.author?.email);
    if (!rule.authorId && author) rules(org).put({ ...rule, authorId: author.id });
  }
}

/** The country of a store was always its own. */
function keepCountries(org: Org) {
  const { country } = organizationOf(org);
  for (const store of stores(org).all())
    if (country && store.country !== country) stores(org).put({ ...store, hasOwnCountry: true });
}

/** Approvals were for the branch, whatever stood in it. */
function keepApprovals(org: Org) {
  for (const review of reviews(org).all()) {
    const branch = branches(org).find(review.branchId);
    if (!review.texts && branch) reviews(org).put({ ...review, texts: textsOf(org, branch) });
  }
}

/**
 * Campaigns that complaints had paused waited for a person. Older versions would also write to people who have left since
 * they were deleted, and forget what stands behind a block.
 */
const keepWatch = (org: Org) => watchComplaints(org);

/** A form was public under the name that its builder reads. */
function keepPublicNames(org: Org) {
  for (const form of forms(org).all())
    if (form.published && !form.publicName)
      forms(org).put({ ...form, publicName: form.name }, `${form.name} ${form.slug}`);
}

/** People who had left were still named among those with access. */
function forgetAccess(org: Org) {
  const hasGone = (id: string) => !users(org).find(id);
  forgetGrants(org, hasGone);
  forgetShares(org, hasGone);
}

/**
 * Each brings what older versions have kept into today's shape, once. Their number is the version of the data. Whoever
 * keeps something that older versions would misread or lose adds a step, be it an empty one.
 */
const STEPS = [nameAuthors, keepCountries, keepApprovals, keepWatch, keepPublicNames, forgetAccess];

export function upgrade(store: Store) {
  const version = store.version();
  if (version === STEPS.length) return;
  if (version > STEPS.length)
    throw new Refusal(
      409,
      'A newer version of Quorvane has worked with them. Update this one: it would lose some of them.',
    );
  store.transaction(() => {
    for (const org of store.orgs()) for (const step of STEPS.slice(version)) step(org);
    store.setVersion(STEPS.length);
  });
}
