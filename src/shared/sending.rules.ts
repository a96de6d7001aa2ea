import { z } from 'zod';

import { text, trimmed, trimmedEmail, uuid } from './fields.rules';
import { DEDICATED_IP_STATUSES, EMAIL_PRODUCTS, SUPPRESSION_STREAMS } from './sending';

const address = trimmedEmail(320);

/** The most tags in a letter, such as {{first_name}}. Each is filled in anew for every reader. */
const MOST_PLACES = 500;
/** The most links in a letter. Each leads over the server, so that clicks count. */
const MOST_LINKS = 500;

/** The rule for the text of a letter, of so many characters. */
export const letterText = (most: number, least = 0) =>
  text(least, most)
    .refine(
      (words) => words.split('{{', MOST_PLACES + 2).length <= MOST_PLACES + 1,
      `Use at most ${MOST_PLACES} places such as {{name}}`,
    )
    .refine(
      (words) => words.split(/\bhref=/i, MOST_LINKS + 2).length <= MOST_LINKS + 1,
      `Use at most ${MOST_LINKS} links`,
    );

const upToHundredMillion = z.int().min(0).max(100_000_000);

export const emailProductSchema = z.enum(EMAIL_PRODUCTS);

export const upsertEmailTierSchema = z.object({
  product: emailProductSchema,
  tierKey: trimmed(1, 40).regex(/^[a-z0-9_-]+$/),
  includedEmails: upToHundredMillion,
  includedContacts: upToHundredMillion,
  monthlyUsdCents: upToHundredMillion,
  overageCentsPerThousand: z.int().min(0).max(100_000),
  offered: z.boolean(),
  sortOrder: z.int().min(0).max(1000).optional(),
});

export const patchEmailAddonSchema = z.object({ usdCents: upToHundredMillion });

export const patchEmailCeilingSchema = z.object({ complaintCeilingBps: z.int().min(1).max(100) });

export const putEmailOverrideSchema = z.object({
  product: emailProductSchema,
  includedEmails: upToHundredMillion.nullable(),
  includedContacts: upToHundredMillion.nullable(),
  monthlyUsdCents: upToHundredMillion.nullable(),
});

export const selectEmailTierSchema = z.object({ tierKey: trimmed(1, 40) });

export const setEmailIpStatusSchema = z.object({ orgId: uuid(), status: z.enum(DEDICATED_IP_STATUSES) });

export const removeSuppressionSchema = z.object({ email: address, stream: z.enum(SUPPRESSION_STREAMS) });
export type RemoveSuppression = z.input<typeof removeSuppressionSchema>;

export const addSuppressionSchema = removeSuppressionSchema.extend({ reason: trimmed(1, 200) });
export type AddSuppression = z.input<typeof addSuppressionSchema>;

/** Something that happened to a message, as the mail servers report it. */
export const inboundMailSchema = z.object({
  from: trimmed(0, 320).default(''),
  to: trimmed(0, 320).default(''),
  subject: trimmed(0, 200).default(''),
  text: text(0, 100_000).default(''),
  type: z.enum(['inbound', 'delivered', 'bounce', 'complaint']).default('inbound'),
});
