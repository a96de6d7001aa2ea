import {
  convertLeadSchema,
  createActivitySchema,
  createCrmNoteSchema,
  createDealSchema,
  createLeadSchema,
  updateDealSchema,
} from '@/shared';
import { dayText } from '@/shared/basics/days';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { convertLead } from '../crm/conversion';
import { createDeal, updateDeal } from '../crm/deals';
import { setQuota } from '../crm/forecast';
import { createActivity, createNote, updateActivity } from '../crm/history';
import { createLead } from '../crm/leads';
import { daysAgo } from './ago';
import { DEALS, LEADS } from './deals';
import { personAt } from './people';

/** Ten o'clock, where the server runs. */
const inDays = (days: number) => new Date(daysAgo(-days).setHours(10, 0, 0, 0)).toISOString();

/** A day of this month, or of one so many months away. */
function dayOf(month: number, day = 1) {
  const today = new Date();
  return dayText(new Date(today.getFullYear(), today.getMonth() + month, day));
}

export function fillPipeline(org: Org) {
  for (const { amount, closes, steps = [], notes = [], begun, touched, ...story } of DEALS) {
    const seller = personAt(org, story.owner);
    const about = {
      title: story.title,
      amountCents: 100 * amount,
      currency: story.currency,
      expectedClose: closes && dayOf(...closes),
      contactName: story.person,
      contactEmail: story.email,
      accountName: story.company,
    };
    const { id: dealId } = at(daysAgo(begun), () => createDeal(org, seller, accept(createDealSchema, about)));
    at(daysAgo(touched), () => {
      for (const { type, title, due, done } of steps) {
        const dueAt = due === undefined ? null : inDays(due);
        const { id } = createActivity(org, accept(createActivitySchema, { type, title, dueAt, dealId }));
        if (done) updateActivity(org, id, { done });
      }
      for (const body of notes) createNote(org, seller, accept(createCrmNoteSchema, { body, dealId }));
      const { stage: stageKey, lostReason } = story;
      updateDeal(org, dealId, accept(updateDealSchema, { stageKey, lostReason }));
    });
  }

  for (const { name, email, company, source, status, note, came, converted, ...story } of [...LEADS].reverse()) {
    const input = { contactName: name, contactEmail: email, company, source, status };
    const seller = personAt(org, story.owner);
    const lead = at(daysAgo(came), () => createLead(org, seller, accept(createLeadSchema, input)));
    if (note) at(daysAgo(came), () => createNote(org, seller, { body: note, leadId: lead.id }));
    if (!converted) continue;
    const [since, title, amount] = converted;
    const deal = { title, amountCents: 100 * amount, expectedClose: dayOf(1, 28) };
    at(daysAgo(since), () => convertLead(org, seller, lead.id, accept(convertLeadSchema, deal)));
  }

  for (const [month, amount] of [18_000, 24_000].entries())
    setQuota(org, { period: dayOf(month).slice(0, 7), amountCents: 100 * amount, currency: 'USD' });
}
