import { z } from 'zod';

import { PLANS } from './billing';
import { text, trimmed } from './fields.rules';
import { emailSchema } from './session.rules';

export const updateBillingSchema = z.object({
  plan: z.enum(PLANS.map(({ key }) => key)).optional(),
  seats: z.int().min(1).max(100_000).optional(),
  billingEmail: emailSchema.nullish(),
  alternateEmail: emailSchema.nullish(),
  billingCountry: trimmed(2, 2).nullish(),
  billingStateCode: trimmed(0, 3).nullish(),
  currency: trimmed(3, 3).optional(),
});
export type UpdateBilling = z.input<typeof updateBillingSchema>;

/** How the platform itself bills. */
export const updatePlatformBillingSchema = z.object({
  gstin: trimmed(0, 15).nullish(),
  lutFiled: z.boolean().optional(),
  sac: z
    .string()
    .regex(/^\d{6}$/)
    .optional(),
  remindDaysBefore: z.int().min(1).max(30).optional(),
  defaultGraceDays: z.int().min(0).max(90).optional(),
  razorpayKeyId: trimmed(0, 80).nullish(),
  razorpayKeySecret: text(0, 200).optional(),
  razorpayWebhookSecret: text(0, 200).optional(),
  razorpayEnabled: z.boolean().optional(),
  inrUnitsPerUsd: z.number().positive().max(1_000_000).nullish(),
});

/** The days of grace of an organisation. With null it has the platform's own. */
export const setOrgGraceSchema = z.object({ graceDays: z.int().min(0).max(90).nullable() });

export const confirmRazorpaySchema = z.object({
  orderId: text(4, 80),
  paymentId: text(4, 80),
  signature: text(8, 256),
});
