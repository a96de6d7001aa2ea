import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createLeadSchema, Lead, SessionUser } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';

/** Takes somebody who may become a customer into the pipeline's leads. */
export function createLead(org: Org, owner: SessionUser | null, input: output<typeof createLeadSchema>): Lead {
  const lead: Lead = {
    ...input,
    id: randomUUID(),
    status: input.status ?? 'new',
    ownerName: owner?.fullName ?? owner?.email,
    createdAt: now().toISOString(),
  };
  return org.records<Lead>('lead').put(lead, [lead.contactName, lead.contactEmail, lead.company].join(' '));
}
