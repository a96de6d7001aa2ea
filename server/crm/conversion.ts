import type { output } from 'zod';

import type { convertLeadSchema, Deal, SessionUser } from '@/shared';

import { checkSeen } from '../core/newest';
import type { Org } from '../core/store';
import { createDeal, removeDeal } from './deals';
import { forgetHistory, handOver } from './history';
import { markConverted, openLead, releaseLead } from './leads';

/** Puts a lead on the pipeline, with all that is known of it. */
export function convertLead(org: Org, user: SessionUser, id: string, input: output<typeof convertLeadSchema>): Deal {
  const lead = openLead(org, id);
  checkSeen(lead, input);
  const { contactId, contactName, contactEmail, company } = lead;
  const { title = company || contactName || 'New deal', amountCents = 0, ...about } = input;
  const person = { contactId, contactName, contactEmail, accountName: company };
  const deal = createDeal(org, user, { ...about, ...person, title, amountCents, currency: 'USD' });
  handOver(org, id, deal.id);
  markConverted(org, lead, deal);
  return deal;
}

/** Takes a deal off the pipeline. A lead that it came from can be put there again. */
export function deleteDeal(org: Org, id: string, step: object) {
  removeDeal(org, id, step);
  forgetHistory(org, id);
  releaseLead(org, id);
}
