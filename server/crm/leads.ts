import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  CRM_LEAD_STATUSES,
  type createLeadSchema,
  type Deal,
  type Lead,
  memberName,
  type SessionUser,
  type updateLeadSchema,
} from '@/shared';

import { now } from '../core/clock';
import { extend } from '../core/extend';
import { onNewest } from '../core/newest';
import { personName } from '../core/people';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { Written } from '../core/written';
import { contactFinder, currentPerson, findContactOf, type Person } from './book';

/** A stored lead. Its owner's name is looked up, so that they are called as they are now. */
type StoredLead = Lead & Person & { ownerId?: string };

const leads = (org: Org) => org.records<StoredLead>('lead');

export const needLead = (org: Org, id: string) => leads(org).need(id, 'This lead no longer exists.');

const ownersIn = (org: Org) => (id: string) => personName(org, id);

const viewLead = (org: Org, lead: StoredLead, contactOf = findContactOf(org), ownerOf = ownersIn(org)) =>
  extend(lead, {
    ...currentPerson(lead, contactOf),
    ownerName: (lead.ownerId && ownerOf(lead.ownerId)) ?? lead.ownerName,
  });

/** Takes somebody who may become a customer into the pipeline's leads. */
export function createLead(org: Org, owner: SessionUser | null, input: output<typeof createLeadSchema>): Lead {
  const lead = leads(org).put({
    ...input,
    id: randomUUID(),
    status: input.status ?? 'new',
    ownerId: owner?.id,
    ownerName: owner ? memberName(owner) : undefined,
    createdAt: now().toISOString(),
  });
  return viewLead(org, lead);
}

/** Every lead, the latest first. */
export function listLeads(org: Org) {
  const contactsOf = contactFinder(org);
  const ownerOf = remember(ownersIn(org));
  const viewAll = (some: StoredLead[]) => {
    const contactOf = contactsOf(some);
    return some.map((lead) => viewLead(org, lead, contactOf, ownerOf));
  };
  return new Written('[', leads(org).written({}, { by: 'createdAt', descending: true }, viewAll).items, ']');
}

const UNCONVERTED = CRM_LEAD_STATUSES.filter((status) => status !== 'converted');

/** The people of leads that are no deals yet, the latest first. */
export const unconvertedLeads = (org: Org) =>
  leads(org).where(
    {},
    {
      by: 'createdAt',
      descending: true,
      among: { status: UNCONVERTED },
      without: ['convertedDealId', 'createdAt', 'id', 'ownerName', 'source'],
    },
  );

/** A lead that can still be changed. One that is a deal by now is worked on there. */
export function openLead(org: Org, id: string) {
  const lead = viewLead(org, needLead(org, id));
  return lead.convertedDealId ? refuse(409, 'This lead is on the pipeline already.') : lead;
}

export function updateLead(org: Org, id: string, changes: output<typeof updateLeadSchema>): Lead {
  const before = openLead(org, id);
  return viewLead(org, leads(org).put({ ...before, ...onNewest(before, changes) }));
}

/** Ties a lead to its deal. From then on it has the name of the deal's entry in Contacts. */
export const markConverted = (org: Org, lead: Lead, { id: convertedDealId, contactId }: Pick<Deal, 'id'> & Person) =>
  void leads(org).put({ ...lead, contactId, status: 'converted', convertedDealId });

/**
 * Frees a lead whose deal is gone: it can become another one. It gets its own name back, since whoever makes that deal
 * may have another address book.
 */
export function releaseLead(org: Org, convertedDealId: string) {
  for (const lead of leads(org).where({ convertedDealId }))
    leads(org).put({ ...viewLead(org, lead), contactId: null, status: 'qualified', convertedDealId: null });
}
