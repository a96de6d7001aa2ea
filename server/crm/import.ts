import type { output } from 'zod';

import { createDealSchema, type crmImportSchema, type Deal, type ImportResult, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { openBook, sameKey } from './book';
import { createDeal, knownDeals } from './deals';
import { firstStage, getPipeline } from './pipeline';

/** A closed deal is that of a row only when both end the same way: the one of next year has the same name. */
const endOf = ({ expectedClose, stageKey }: Pick<Deal, 'expectedClose'> & { stageKey?: string }) =>
  expectedClose ?? stageKey;

/** Takes deals out of a table. Those that stand on the pipeline already are skipped, so that the same table can come twice. */
export function importDeals(org: Org, user: SessionUser, { rows }: output<typeof crmImportSchema>): ImportResult {
  const pipeline = getPipeline(org);
  const book = openBook(org, user);
  const closed = new Set(pipeline.stages.filter(({ outcome }) => outcome !== 'open').map(({ key }) => key));
  const known = new Set(
    knownDeals(org).map((deal) =>
      sameKey(deal.title, deal.accountName, deal.contactId, closed.has(deal.stageKey) ? endOf(deal) : ''),
    ),
  );
  const strangers = new Map<string, number>();
  let created = 0;
  const unreachable: string[] = [];
  for (const { title, email, name, company, amount = 0, stage, close } of rows) {
    const { data: contactEmail = null } = createDealSchema.shape.contactEmail.safeParse(email);
    const person = { contactName: name, contactEmail };
    const named = pipeline.stages.find(({ key, label }) =>
      [key, label].some((word) => sameKey(word) === sameKey(stage)),
    );
    const contactId = book.find(person, company)?.id;
    const ends = ['', endOf({ expectedClose: close, stageKey: named?.key })];
    if (ends.some((end) => known.has(sameKey(title, company, contactId, end)))) continue;
    if (stage && !named) strangers.set(stage, (strangers.get(stage) ?? 0) + 1);
    const about = { ...person, title, accountName: company, expectedClose: close };
    const amountCents = Math.round(100 * amount);
    createDeal(org, user, { ...about, amountCents, currency: 'USD', stageKey: named?.key }, book);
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
      ...[...strangers].map(
        ([stage, count]) =>
          `No stage is called “${stage}”: ${count === 1 ? 'its deal starts' : `its ${count} deals start`} at “${start}”.`,
      ),
      ...unreachable.map((email) => `“${email}” was left out: it is no address that mail can reach.`),
    ],
  };
}
