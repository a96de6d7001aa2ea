import { z } from 'zod';

import { ACTION_TYPES, CONDITION_FIELDS, CONDITION_OPS, TRIGGER_TYPES } from './automation';
import { named, partialOf, text, trimmed, webUrl } from './fields.rules';

const config = named(text(0, 5000), 20).default({});

const conditionSchema = z.object({
  field: z.enum(CONDITION_FIELDS),
  op: z.enum(CONDITION_OPS),
  value: text(0, 500),
});

const actionSchema = z
  .object({ type: z.enum(ACTION_TYPES), config })
  .refine(({ type, config }) => type !== 'webhook' || !config.url || webUrl().safeParse(config.url).success, {
    path: ['config', 'url'],
    message: 'Enter a web address, such as https://example.com/hook',
  });

const actions = z.array(actionSchema).max(20);

export const createRuleSchema = z.object({
  name: trimmed(2, 120),
  enabled: z.boolean().default(true),
  projectId: text().nullish(),
  trigger: z.object({ type: z.enum(TRIGGER_TYPES), config }),
  conditions: z.array(conditionSchema).max(20).default([]),
  actions: actions.min(1, 'Add at least one action'),
});
export type CreateRule = z.input<typeof createRuleSchema>;

export const updateRuleSchema = partialOf(createRuleSchema).extend({ actions: actions.optional() });
export type UpdateRule = z.input<typeof updateRuleSchema>;
