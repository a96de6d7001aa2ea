import { z } from 'zod';

import { isDate } from './basics/days';
import { CRM_ACTIVITY_TYPES, CRM_LEAD_STATUSES, CRM_STAGE_OUTCOMES, MONTH } from './crm';
import { dateTime, isoDay, text, trimmed } from './fields.rules';

const reference = text().nullish();
const name = trimmed(0, 200).nullish();
const email = z.email().max(254).nullish();
const source = trimmed(0, 80).nullish();
const leadStatus = z.enum(CRM_LEAD_STATUSES).optional();
const cents = z.int().min(0).max(10_000_000_000);
const currency = trimmed(3, 3).default('USD');
const stageKey = trimmed(0, 40).optional();
const day = isoDay().refine(isDate, 'There is no such day').nullish();
/** The rule for when something is due: a day, or a moment. */
const dueAt = z.union([day, dateTime().nullish()]);
const month = z.string().regex(MONTH, 'Write the month as 2027-03');

export const createDealSchema = z
  .object({
    title: trimmed(1, 200),
    amountCents: cents.default(0),
    currency,
    stageKey,
    pipelineId: text().optional(),
    expectedClose: day,
    contactId: reference,
    contactName: name,
    contactEmail: email,
    accountName: name,
    ownerId: text().optional(),
  })
  .refine(
    ({ contactId, contactEmail, contactName, accountName }) => contactId || contactEmail || contactName || accountName,
    'A deal needs a person or a company',
  );
export type CreateDeal = z.input<typeof createDealSchema>;

export const dealQuerySchema = z.object({ q: trimmed(0, 200).optional() });

export const updateDealSchema = z.object({
  title: trimmed(1, 200).optional(),
  amountCents: cents.optional(),
  stageKey,
  expectedClose: day,
  lostReason: trimmed(0, 500).nullish(),
  ownerId: text().optional(),
});
export type UpdateDeal = z.input<typeof updateDealSchema>;

export const createLeadSchema = z
  .object({
    source,
    company: name,
    contactId: reference,
    contactName: name,
    contactEmail: email,
    status: leadStatus,
  })
  .refine(
    ({ contactId, contactEmail, contactName }) => contactId || contactEmail || contactName,
    'A lead needs a person',
  );
export type CreateLead = z.input<typeof createLeadSchema>;

export const updateLeadSchema = z.object({ status: leadStatus, source, company: name });
export type UpdateLead = z.input<typeof updateLeadSchema>;

export const convertLeadSchema = z.object({
  title: trimmed(1, 200).optional(),
  amountCents: cents.optional(),
  stageKey,
  expectedClose: day,
});
export type ConvertLead = z.input<typeof convertLeadSchema>;

export const createActivitySchema = z.object({
  type: z.enum(CRM_ACTIVITY_TYPES),
  title: trimmed(1, 200),
  dueAt,
  dealId: reference,
  leadId: reference,
});
export type CreateActivity = z.input<typeof createActivitySchema>;

export const updateActivitySchema = z.object({
  done: z.boolean().optional(),
  title: trimmed(1, 200).optional(),
  dueAt,
});
export type UpdateActivity = z.input<typeof updateActivitySchema>;

/** Whose activities or notes are asked for. */
export const crmSubjectQuerySchema = z.object({ dealId: text().optional(), leadId: text().optional() });

export const createCrmNoteSchema = z.object({ body: trimmed(1, 5000), dealId: reference, leadId: reference });
export type CreateCrmNote = z.input<typeof createCrmNoteSchema>;

export const crmImportSchema = z.object({
  rows: z
    .array(
      z.object({
        title: trimmed(1, 200),
        email: text().nullish(), // A wrong address must not hold up a whole table, so the import checks it row by row.
        name,
        company: name,
        amount: z.number().min(0).max(100_000_000).optional(), // The amount in whole units, not in cents.
        stage: trimmed(0, 80).nullish(),
        close: day,
      }),
    )
    .min(1)
    .max(200),
});
export type CrmImport = z.input<typeof crmImportSchema>;
export type DealImportRow = CrmImport['rows'][number];

export const forecastQuerySchema = z.object({ period: month });

export const setQuotaSchema = z.object({ period: month, amountCents: cents, currency });
export type SetQuota = z.input<typeof setQuotaSchema>;

const stageSchema = z.object({
  key: trimmed(1, 40),
  label: trimmed(1, 80),
  probability: z.int().min(0).max(100),
  outcome: z.enum(CRM_STAGE_OUTCOMES),
});

export const updatePipelineSchema = z.object({
  name: trimmed(1, 80).optional(),
  stages: z.array(stageSchema).min(2).max(12).optional(),
});
export type UpdatePipeline = z.input<typeof updatePipelineSchema>;
