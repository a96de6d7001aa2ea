import { z } from 'zod';

import { dateTime, named, partialOf, text, trimmed, trimmedEmail, uuid, webUrl, withContent } from './fields.rules';
import { RELAY_KEY_SCOPES } from './relay';
import { letterText } from './sending.rules';
import { localPartSchema } from './session.rules';

const address = trimmedEmail(320);

export const patchRelaySettingsSchema = z.object({
  overageEnabled: z.boolean().optional(),
  trackingDefault: z.boolean().optional(),
  tierKey: trimmed(1, 40).optional(),
  logRetentionExtra: z.boolean().optional(),
  dedicatedIp: z.boolean().optional(),
  validationEnabled: z.boolean().optional(),
});
export type PatchRelaySettings = z.input<typeof patchRelaySettingsSchema>;

export const createRelayKeySchema = z.object({
  label: trimmed(0, 80).default(''),
  scopes: z
    .array(z.enum(RELAY_KEY_SCOPES))
    .min(1)
    .max(RELAY_KEY_SCOPES.length)
    .default([...RELAY_KEY_SCOPES]),
  allowIps: z.array(trimmed(1, 64)).max(20).default([]),
});
export type CreateRelayKey = z.input<typeof createRelayKeySchema>;

export const patchRelayKeySchema = partialOf(createRelayKeySchema);
export type PatchRelayKey = z.input<typeof patchRelayKeySchema>;

export const createRelayDomainSchema = z.object({ domain: trimmed(3, 253).toLowerCase() });

export const saveRelayTemplateSchema = z
  .object({
    id: uuid().optional(),
    name: trimmed(1, 120),
    subject: trimmed(1, 200),
    html: letterText(200_000).default(''),
    text: letterText(100_000).default(''),
    tracking: z.boolean().default(false),
    fromLocal: localPartSchema.default('receipts'),
  })
  .register(withContent);
export type SaveRelayTemplate = z.input<typeof saveRelayTemplateSchema>;

export const restoreTemplateSchema = z.object({ index: z.int().min(0).max(19) });

export const checkHtmlSchema = z.object({ html: text(0, 200_000) });

export const sendRelaySchema = z
  .object({
    to: address,
    subject: trimmed(1, 200).optional(),
    html: letterText(200_000).optional(),
    text: letterText(100_000).optional(),
    templateId: uuid().optional(),
    sandbox: z.boolean().optional(),
    scheduledAt: dateTime().optional(),
    fromLocal: localPartSchema.optional(),
    vars: named(text(0, 500), 100).optional(),
    attachments: z
      .array(z.object({ filename: trimmed(1, 200), contentType: trimmed(1, 120), contentBase64: text(1, 8_000_000) }))
      .max(5)
      .optional(),
  })
  .register(withContent);
export type SendRelay = z.input<typeof sendRelaySchema>;

export const sendRelayBatchSchema = z
  .object({ messages: z.array(sendRelaySchema).min(1).max(100) })
  .register(withContent);

export const validateAddressesSchema = z.object({ emails: z.array(address).min(1).max(100) });

export const createRelayWebhookSchema = z.object({ url: webUrl() });

export const patchWebhookSchema = z.object({ enabled: z.boolean() });
