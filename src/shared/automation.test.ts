import { expect, test } from 'vitest';

import { createRuleSchema, RULE_TEMPLATES, updateRuleSchema } from '.';

test.each(RULE_TEMPLATES)('the template $key makes a rule that is on', ({ rule }) =>
  expect(createRuleSchema.parse(rule)).toEqual({ ...rule, enabled: true }),
);

test.each([
  ['', true],
  ['https://example.com/hook', true],
  ['file:///etc/hosts', false],
])('a rule may call "%s": %s', (url, passes) =>
  expect(updateRuleSchema.safeParse({ actions: [{ type: 'webhook', config: { url } }] }).success).toBe(passes),
);

test('a new rule needs an action, and an old one may lose its last', () => {
  const rule = { name: 'Idle', trigger: { type: 'item_created' }, actions: [] };
  expect(createRuleSchema.safeParse(rule).error?.issues).toMatchObject([
    { path: ['actions'], message: 'Add at least one action' },
  ]);
  expect(updateRuleSchema.parse({ actions: [] })).toEqual({ actions: [] });
});
