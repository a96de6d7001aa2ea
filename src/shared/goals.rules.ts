/*
 * Checks what is sent to create or change objectives, their key results and check-ins. The rules
 * for changes are derived from those for creation, so a new field or limit carries over to both.
 */
import { z } from 'zod';

import { partialOf, text, trimmed } from './fields.rules';
import { KR_TYPES, OBJECTIVE_LEVELS, OBJECTIVE_STATUSES } from './goals';

export const createObjectiveSchema = z.object({
  title: trimmed(2, 300),
  description: text(0, 2000).nullish(),
  level: z.enum(OBJECTIVE_LEVELS).default('individual'),
  parentId: text().nullish(),
  period: text(2, 20),
  ownerId: text().nullish(),
});
export type CreateObjective = z.input<typeof createObjectiveSchema>;

/**
 * The default level is stripped here, so changing a title does not reset a team goal to
 * "individual". A status can be given only in a change.
 */
export const updateObjectiveSchema = partialOf(createObjectiveSchema).extend({
  status: z.enum(OBJECTIVE_STATUSES).optional(),
});

export const createKeyResultSchema = z.object({
  title: trimmed(1, 300),
  type: z.enum(KR_TYPES).default('percent'),
  startValue: z.number().default(0),
  targetValue: z.number().default(100),
  currentValue: z.number().default(0),
});
export type CreateKeyResult = z.input<typeof createKeyResultSchema>;

/**
 * Without its defaults, a change of title leaves the current value alone instead of setting it to
 * 0.
 */
export const updateKeyResultSchema = partialOf(createKeyResultSchema);

export const createCheckinSchema = z.object({
  krId: text().nullish(),
  value: z.number().nullish(),
  note: trimmed(1, 2000),
});
export type CreateCheckin = z.input<typeof createCheckinSchema>;
