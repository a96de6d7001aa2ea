import { z } from 'zod';

/** What documents of every kind have in common. */
export const docEnvelopeSchema = z.object({
  id: z.string(),
  kind: z.string(),
  tenantId: z.string(),
  ownerId: z.string().nullable(),
  acl: z.array(z.string()).default([]),
  createdAt: z.string(),
  updatedAt: z.string(),
  createdBy: z.string().nullable(),
  updatedBy: z.string().nullable(),
  title: z.string().optional(),
  bodyText: z.string().optional(),
  tags: z.array(z.string()).default([]),
  data: z.record(z.string(), z.unknown()).default({}),
});
