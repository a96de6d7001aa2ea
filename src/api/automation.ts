/*
 * Maps automation rules, their runs and the rule templates to single requests on a given REST
 * client.
 */
import type { AutomationRule, AutomationRun, AutomationTemplate } from '@/shared/automation';
import type { CreateRule, UpdateRule } from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

export const automationOperations = (rest: RestClient) => ({
  // The filter is optional: `ifSet` leaves an unset project out, so a call without arguments asks
  // for plain `/automation`.
  listAutomationRules: (projectId?: string) => rest.get<AutomationRule[]>('/automation', ifSet({ projectId })),
  createAutomationRule: (input: CreateRule) => rest.post<AutomationRule>('/automation', input),
  updateAutomationRule: (id: string, input: UpdateRule) => rest.patch<AutomationRule>(url`/automation/${id}`, input),
  deleteAutomationRule: (id: string, seen?: object) => rest.delete<void>(url`/automation/${id}`, seen),
  listAutomationRuns: (ruleId?: string) => rest.get<AutomationRun[]>('/automation/runs', ifSet({ ruleId })),
  listAutomationTemplates: () => rest.get<AutomationTemplate[]>('/automation/templates'),
});
