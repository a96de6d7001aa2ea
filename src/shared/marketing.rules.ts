import { z } from 'zod';

import {
  clockTime,
  dateTime,
  named,
  text,
  trimmed,
  trimmedEmail,
  uuid,
  visitorName,
  webUrl,
  withContent,
} from './fields.rules';
import { letterText } from './sending.rules';
import { localPartSchema } from './session.rules';

const address = trimmedEmail(320);
const consentText = trimmed(1, 2000);
const firstName = trimmed(0, 80);
const timezone = trimmed(0, 64);
const quietHour = clockTime().regex(/^([01]\d|2[0-3]):[0-5]\d$/, 'A day has no such time');

export const patchCampaignSettingsSchema = z.object({
  tierKey: trimmed(1, 40).optional(),
  overageEnabled: z.boolean().optional(),
  frequencyCapHours: z.int().min(0).max(168).optional(),
  quietStart: quietHour.nullish(),
  quietEnd: quietHour.nullish(),
  postalAddress: trimmed(0, 500).optional(),
  legalName: trimmed(0, 200).optional(),
  fromName: trimmed(0, 120).optional(),
  brandColor: trimmed(0, 20).optional(),
  brandLogoUrl: trimmed(0, 500).optional(),
  doubleOptIn: z.boolean().optional(),
  approvalRequired: z.boolean().optional(),
  aiOptIn: z.boolean().optional(),
});
export type PatchCampaignSettings = z.input<typeof patchCampaignSettingsSchema>;

export const createAudienceSchema = z.object({ name: trimmed(1, 120) });

export const saveSegmentSchema = z.object({ segmentJson: text(0, 4000).default('') });

export const addContactSchema = z.object({
  audienceId: uuid(),
  email: address,
  firstName: firstName.optional(),
  timezone: timezone.optional(),
  consentText,
  source: trimmed(1, 120),
  positiveAct: z.literal(true),
});
export type AddContact = z.input<typeof addContactSchema>;

export const importContactsSchema = z
  .object({
    audienceId: uuid(),
    csv: text(1, 2_000_000),
    consentText,
    source: trimmed(1, 120),
  })
  .register(withContent);
export type ImportContacts = z.input<typeof importContactsSchema>;

export const updateCampaignContactSchema = z.object({
  tags: z.array(trimmed(0, 40)).max(30).optional(),
  fields: named(text(0, 500), 50).optional(),
  timezone: timezone.nullish(),
  status: z.literal('unsubscribed').optional(),
});
export type UpdateCampaignContact = z.input<typeof updateCampaignContactSchema>;

export const eraseSubscriberSchema = z.object({ email: address });

export const preferenceSchema = z.object({
  topics: z.array(trimmed(0, 40)).max(20).optional(),
  unsubscribeAll: z.boolean().optional(),
});

export const saveCampaignSchema = z
  .object({
    id: uuid().optional(),
    name: trimmed(1, 160),
    subject: trimmed(1, 200),
    subjectB: trimmed(0, 200).optional(),
    html: letterText(200_000).default(''),
    blocksJson: text(0, 200_000).default('[]'),
    audienceId: uuid().nullish(),
    samplePct: z.int().min(0).max(100).default(0),
    holdoutPct: z.int().min(0).max(50).default(0),
    fromLocal: localPartSchema.default('news'),
    rssUrl: webUrl().nullish(),
    sendTimeTest: z.boolean().default(false),
  })
  .register(withContent);
export type SaveCampaign = z.input<typeof saveCampaignSchema>;

export const commentSchema = z.object({ body: trimmed(1, 2000) });

export const scheduleCampaignSchema = z.object({ scheduledAt: dateTime().optional() });

export const assistDraftSchema = z.object({ brief: trimmed(1, 2000) });

export const saveAutomationSchema = z.object({
  id: uuid().optional(),
  name: trimmed(1, 160),
  enabled: z.boolean().default(false),
  definitionJson: letterText(100_000, 2),
});
export type SaveAutomation = z.input<typeof saveAutomationSchema>;

export const saveFormSchema = z.object({
  id: uuid().optional(),
  name: trimmed(1, 160),
  consentText,
  audienceId: uuid(),
  landingUrl: trimmed(0, 500).default(''),
});
export type SaveForm = z.input<typeof saveFormSchema>;

export const publicFormSubmitSchema = z.object({
  email: address,
  firstName: visitorName(0, 80).optional(),
  consent: z.literal(true, 'Tick the box if you want this mail'),
});
