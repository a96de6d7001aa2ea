import type { output } from 'zod';

import { createDealSchema, type crmImportSchema, type ImportResult, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { openBook, sameKey, sameKeys } from './book';
import { createDeal, knownDeals } from './deals';
import { firstStage, getPipeline } from './pipeline';

/** The day that an imported row gave its deal. The deal may have moved since, and the same table may come again. */
const plannedCloses = (org: Org) => org.records<{ id: string; day: string }>('deal-import');

/** Deals by their names, each with the days that rows have given it. An open deal stands for every row with its name. */
function dealsByName(org: Org, book: ReturnType<typeof openBook>, closed: Set<string>) {
  const planned = new Map(
    plannedCloses(org)
      .all()
      .map(({ id, day }) => [id, day]),
  );
  const byName = new Map<string, { isOpen: boolean; days: unknown[] }[]>();
  for (const { id, title, accountName, stageKey, expectedClose, ...person } of knownDeals(org)) {
    const name = sameKeys(title, accountName, book.find(person, accountName)?.id); // Their entry may have been removed.
    const deal = { isOpen: !closed.has(stageKey), days: [expectedClose, planned.get(id)] };
    byName.set(name, [...(byName.get(name) ?? []), deal]);
  }
  return byName;
}

/** How many rows are taken in before others have their turn. */
const AT_ONCE = 20;

/** Takes deals out of a table. Those that stand on the pipeline already are skipped, so that the same table can come twice. */
export function* importDeals(
  org: Org,
  user: SessionUser,
  { rows }: output<typeof crmImportSchema>,
): Generator<void, ImportResult> {
  const pipeline = getPipeline(org);
  const book = openBook(org, user);
  const closed = new Set(pipeline.stages.filter(({ outcome }) => outcome !== 'open').map(({ key }) => key));
  const known = dealsByName(org, book, closed);
  const strangers = new Map<string, number>();
  let created = 0;
  let undated = 0;
  const unreachable: string[] = [];
  for (const [index, { title, email, name, company, amount = 0, stage, close }] of rows.entries()) {
    if (index % AT_ONCE === 0) yield;
    const { data: contactEmail = null } = createDealSchema.shape.contactEmail.safeParse(email);
    const person = { contactName: name, contactEmail };
    const named = pipeline.stages.find(({ key, label }) =>
      [key, label].some((word) => sameKey(word) === sameKey(stage)),
    );
    const same = known.get(sameKeys(title, company, book.find(person, company)?.id)) ?? [];
    // The deal of next year has the same name as this year's, which is closed. Without a day, nobody can tell them apart.
    if (same.some(({ isOpen, days }) => isOpen || !close || days.includes(close))) {
      if (!close && !same.some(({ isOpen }) => isOpen)) undated++;
      continue;
    }
    if (stage && !named) strangers.set(stage, (strangers.get(stage) ?? 0) + 1);
    const about = { ...person, title, accountName: company, expectedClose: close };
    const amountCents = Math.round(100 * amount);
    const { id } = createDeal(org, user, { ...about, amountCents, currency: 'USD', stageKey: named?.key }, book);
    if (close) plannedCloses(org).put({ id, day: close });
    if (email && !contactEmail) unreachable.push(email);
    created++;
  }
  const skipped = rows.length - created;
  const start = firstStage(pipeline).label;
  return {
    created,
    skipped,
    warnings: [
      ...(skipped > 0 ? ['What was skipped is on the pipeline already.'] : []),
      ...(undated > 0 ? ['A deal that was closed and comes again needs a close date.'] : []),
      ...[...strangers].map(
        ([stage, count]) =>
          `No stage is called “${stage}”: ${count === 1 ? 'its deal starts' : `its ${count} deals start`} at “${start}”.`,
      ),
      ...unreachable.map((email) => `“${email}” was left out: it is no address that mail can reach.`),
    ],
  };
}
