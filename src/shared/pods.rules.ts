import { z } from 'zod';

import { text, trimmed } from './fields.rules';

// The platform hosts organisations in pods, each with stores of its own.

export const podStoreConfigSchema = z
  .object({
    es: z.object({ node: z.string(), username: z.string().optional(), password: z.string().optional() }).optional(),
    minio: z
      .object({
        endPoint: z.string(),
        port: z.number(),
        useSSL: z.boolean(),
        accessKey: z.string(),
        secretKey: z.string(),
        bucket: z.string(),
      })
      .optional(),
    redisUrl: z.string().optional(),
    gateway: z.string().optional(),
  })
  .optional();

export const createPodSchema = z.object({
  id: z.string().regex(/^[a-z0-9][a-z0-9-]{1,40}$/, 'lowercase slug'),
  name: trimmed(1, 80),
  region: trimmed(1, 40).optional(),
  tier: z.enum(['shared', 'dedicated']).optional(),
  maxTenants: z.int().positive().nullish(),
  config: podStoreConfigSchema,
});

export const setPodStatusSchema = z.object({ status: z.enum(['active', 'full', 'draining', 'offline']) });

export const placeTenantSchema = z.object({ orgId: text(1), podId: z.string().optional() });
