import { memberName } from '@/shared';
import type { Fields } from '@/shared/basics/looseFields';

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

/** Renames jobs of older versions, so that work which one had begun when it was stopped goes on. */
for (const [before, name, list] of [
  ['send a campaign to more readers', 'send a campaign to its readers', 'readerIds'],
  ['take more people onto a list', 'take people onto a list', 'people'],
  ['make more of the pages of an import', 'make the pages of an import', 'pages'],
] as const)
  onDue<Fields>(before, (org, { [list]: items, ...about }) =>
    org.schedule(name, now(), { about: about.id ?? about, items }),
  );

/** Names the authors of rules. Rules used to know only the address in whose name they write. */
function nameAuthors(org: Org) {
  const people = users(org).all();
  for (const rule of rules(org).all() as (StoredRule & { author?: { email: string } })[]) {
    const author = people.find(({ email }) => email === rule.author?.email);
    if (!rule.authorId && author) rules(org).put({ ...rule, authorId: author.id });
  }
}

/** Keeps the countries of stores. They used not to follow the organisation. */
function keepCountries(org: Org) {
  const { country } = organizationOf(org);
  for (const store of stores(org).all())
    if (country && store.country !== country) stores(org).put({ ...store, hasOwnCountry: true });
}

/** Ties approvals to the texts of their branch. They used to hold whatever stood in it. */
function keepApprovals(org: Org) {
  for (const review of reviews(org).all()) {
    const branch = branches(org).find(review.branchId);
    if (!review.texts && branch) reviews(org).put({ ...review, texts: textsOf(org, branch) });
  }
}

/**
 * Has campaigns that complaints had paused go on by themselves. Older versions waited for a person, wrote to people who
 * had left after they were deleted, and forgot what stands behind a block.
 */
const keepWatch = (org: Org) => watchComplaints(org);

/** Keeps the public names of forms. They used to be those that their builders read. */
function keepPublicNames(org: Org) {
  for (const form of forms(org).all())
    if (form.published && !form.publicName)
      forms(org).put({ ...form, publicName: form.name }, `${form.name} ${form.slug}`);
}

/** Takes people who had left out of the lists of those with access, where older versions had forgotten them. */
function forgetAccess(org: Org) {
  const hasGone = (id: string) => !users(org).find(id);
  forgetGrants(org, hasGone);
  forgetShares(org, hasGone);
}

/** Gives leads the ids of their owners. Older versions kept the names alone, which stayed when people were renamed. */
function nameLeadOwners(org: Org) {
  type Lead = { id: string; ownerId?: string; ownerName?: string };
  const leads = org.records<Lead>('lead');
  const ids = new Map(
    users(org)
      .all()
      .map((person) => [memberName(person), person.id]),
  );
  for (const lead of leads.all())
    if (!lead.ownerId && lead.ownerName) leads.put({ ...lead, ownerId: ids.get(lead.ownerName) });
}

/** Older versions would lose count of what changes in a mailbox, of files that wait to be sent, and of what deleted forms had made. */
const countOn = () => {};

/**
 * Steps that bring what older versions have kept into today's shape, each once. Their number is the version of the
 * data. Whoever keeps something that older versions would misread or lose adds a step, be it an empty one.
 */
const STEPS = [
  nameAuthors,
  keepCountries,
  keepApprovals,
  keepWatch,
  keepPublicNames,
  forgetAccess,
  nameLeadOwners,
  countOn,
];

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
