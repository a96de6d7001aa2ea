import { z } from 'zod';

import { createRuleSchema, RULE_TEMPLATES, updateRuleSchema } from '@/shared';
import { text } from '@/shared/fields.rules';

import type { MemberDoors } from '../core/doors';
import { createRule, deleteRule, listRules, updateRule } from './rules';
import { listRuns } from './runs';

export function automationRoutes(on: MemberDoors) {
  on.get('/automation', z.object({ projectId: text().optional() }), ({ org, query }) =>
    listRules(org, query.projectId),
  );
  on.post('/automation', createRuleSchema, ({ org, user, body }) => createRule(org, user, body));
  on.get('/automation/runs', z.object({ ruleId: text().optional() }), ({ org, query }) => listRuns(org, query.ruleId));
  on.get('/automation/templates', () => RULE_TEMPLATES);
  on.patch('/automation/:id', updateRuleSchema, ({ org, user, params, body }) =>
    updateRule(org, user, params.id, body),
  );
  on.delete('/automation/:id', ({ org, params, step }) => deleteRule(org, params.id, step));
}
