import { type CreateRule, createRuleSchema, RULE_TEMPLATES, type SessionUser } from '@/shared';

import { createRule } from '../automation/rules';
import { accept } from '../core/rules';
import type { Org } from '../core/store';

const ready = (key: string) => RULE_TEMPLATES.filter((template) => template.key === key).map(({ rule }) => rule);

const RULES: CreateRule[] = [
  ...ready('auto-assign-bugs'),
  {
    name: 'Urgent bugs go straight to review',
    trigger: { type: 'item_created' },
    conditions: [
      { field: 'type', op: 'eq', value: 'bug' },
      { field: 'priority', op: 'eq', value: 'urgent' },
    ],
    actions: [{ type: 'set_status', config: { status: 'in_review' } }],
  },
  {
    name: 'Say that it is done',
    trigger: { type: 'item_status_changed', config: { toCategory: 'done' } },
    actions: [{ type: 'notify', config: { message: 'This is done. Clear your bench.' } }],
  },
  ...ready('overdue-escalate'),
  {
    name: 'Ask for a picture',
    enabled: false,
    trigger: { type: 'item_updated' },
    conditions: [{ field: 'label', op: 'contains', value: 'new lamp' }],
    actions: [{ type: 'add_comment', config: { body: 'Theo needs it in Studio 2 for half a day.' } }],
  },
];

/** Creates the rules. They come before the work, so that they have done their part by now. */
export function fillRules(org: Org, owner: SessionUser) {
  for (const rule of RULES) createRule(org, owner, accept(createRuleSchema, rule));
}
