import type { output } from 'zod';

import { createDealSchema, type crmImportSchema, type ImportResult, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { openBook, sameKey, sameKeys } from './book';
import { createDeal, knownDeals } from './deals';
import { firstStage, getPipeline } from './pipeline';

/** The day that an imported row gave its deal. The deal may have moved since, and the same table may come again. */
const plannedCloses = (org: Org) => org.records<{ id: string; day: string }>('deal-import');

type Row = output<typeof crmImportSchema>['rows'][number];
type Book = ReturnType<typeof openBook>;
type KnownDeal = { isOpen: boolean; days: unknown[] };

function personIn({ name, email }: Row) {
  const { data: contactEmail = null } = createDealSchema.shape.contactEmail.safeParse(email);
  return { contactName: name, contactEmail };
}

/** Deals by their names, each with the days that rows have given it. */
function dealsByName(org: Org, book: Book, closed: Set<string>) {
  const planned = new Map(
    plannedCloses(org)
      .all()
      .map(({ id, day }) => [id, day]),
  );
  const byName = new Map<string, KnownDeal[]>();
  for (const { id, title, accountName, stageKey, expectedClose, ...person } of knownDeals(org)) {
    const name = sameKeys(title, accountName, book.find(person, accountName)?.id); // Their entry may have been removed.
    const deal = { isOpen: !closed.has(stageKey), days: [expectedClose, planned.get(id)] };
    byName.set(name, [...(byName.get(name) ?? []), deal]);
  }
  return byName;
}

/**
 * How a deal of the same name is known to be that of a row, the surest sign first. The deal of next year has the name of
 * this year's, which is closed. Without a day, nobody can tell them apart.
 */
const SIGNS = [
  ({ days }: KnownDeal, { close }: Row) => Boolean(close) && days.includes(close),
  ({ isOpen }: KnownDeal) => isOpen,
  (_: KnownDeal, { close }: Row) => !close,
];

/** Finds the deals that stand on the pipeline already, one for each row. */
function findKnown(rows: Row[], known: Map<string, KnownDeal[]>, book: Book) {
  const named = rows.map((row) => {
    const contact = book.find(personIn(row), row.company);
    return { row, deals: known.get(sameKeys(row.title, row.company, contact?.id)) ?? [] };
  });
  const found = new Map<Row, KnownDeal>();
  for (const isMeant of SIGNS)
    for (const { row, deals } of named) {
      const deal = found.has(row) ? undefined : deals.find((one) => isMeant(one, row));
      if (!deal) continue;
      found.set(row, deal);
      deals.splice(deals.indexOf(deal), 1);
    }
  return found;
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
  const known = findKnown(rows, dealsByName(org, book, closed), book);
  const strangers = new Map<string, number>();
  let created = 0;
  let undated = 0;
  const unreachable: string[] = [];
  for (const [index, row] of rows.entries()) {
    if (index % AT_ONCE === 0) yield;
    const { title, email, company, amount = 0, stage, close } = row;
    const same = known.get(row);
    if (same) {
      if (!close && !same.isOpen) undated++;
      continue;
    }
    const person = personIn(row);
    const named = pipeline.stages.find(({ key, label }) =>
      [key, label].some((word) => sameKey(word) === sameKey(stage)),
    );
    if (stage && !named) strangers.set(stage, (strangers.get(stage) ?? 0) + 1);
    const about = { ...person, title, accountName: company, expectedClose: close };
    const amountCents = Math.round(100 * amount);
    const { id } = createDeal(org, user, { ...about, amountCents, currency: 'USD', stageKey: named?.key }, book);
    if (close) plannedCloses(org).put({ id, day: close });
    if (email && !person.contactEmail) unreachable.push(email);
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
