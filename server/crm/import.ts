import type { output } from 'zod';

import { createDealSchema, type crmImportSchema, type ImportResult, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { openBook, sameKey } from './book';
import { createDeal, knownDeals } from './deals';
import { firstStage, getPipeline } from './pipeline';

/** Takes deals out of a table. Those that stand on the pipeline already are skipped, so that the same table can come twice. */
export function importDeals(org: Org, user: SessionUser, { rows }: output<typeof crmImportSchema>): ImportResult {
  const pipeline = getPipeline(org);
  const book = openBook(org, user);
  const known = new Set(knownDeals(org).map((deal) => sameKey(deal.title, deal.accountName, deal.contactId)));
  const strangers = new Map<string, number>();
  let created = 0;
  const unreachable: string[] = [];
  for (const { title, email, name, company, amount = 0, stage, close } of rows) {
    const { data: contactEmail = null } = createDealSchema.shape.contactEmail.safeParse(email);
    const person = { contactName: name, contactEmail };
    if (known.has(sameKey(title, company, book.find(person, company)?.id))) continue;
    const named = pipeline.stages.find(({ key, label }) =>
      [key, label].some((word) => sameKey(word) === sameKey(stage)),
    );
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
