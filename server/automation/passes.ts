import type { AutomationRule } from '@/shared';
import { dateFrom, dayIn, daysBetween } from '@/shared/days';

import { organizationOf } from '../admin/organization';
import { nextMorning, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { projects, workItems } from '../projects/records';
import { follow } from './engine';
import { rules } from './records';

const PASS = 'daily pass of a rule';

/** Which items a pass is about, by how many days they are late. */
const SCHEDULES: Record<string, (daysLate: number) => boolean> = {
  overdue: (daysLate) => daysLate > 0,
  due_today: (daysLate) => daysLate === 0,
};

/** A rule that is switched on looks at once at what is due, and from then on early every morning. */
export function startPasses(org: Org, { id, enabled, trigger }: AutomationRule) {
  if (enabled && trigger.type === 'scheduled') org.schedule(PASS, now(), { ruleId: id });
}

onDue<{ ruleId: string }>(PASS, (org, { ruleId }) => {
  const { timezone } = organizationOf(org);
  const dayOf = (date: string) => (date.includes('T') ? dayIn(timezone, date) : dateFrom(date));
  const today = dayOf(now().toISOString());
  const rule = rules(org).find(ruleId);
  // A rule that was switched off and on has looked already, and its next morning is arranged.
  if (!rule?.enabled || rule.trigger.type !== 'scheduled' || rule.lastPass === today.toDateString()) return;
  rules(org).put({ ...rule, lastPass: today.toDateString() });
  org.schedule(PASS, nextMorning(timezone), { ruleId });

  const isMeant = SCHEDULES[rule.trigger.config?.schedule ?? ''] ?? (() => false);
  for (const { id, projectId, dueDate, statusCategory } of workItems(org).where({}, { by: 'dueDate', from: '0' })) {
    const isOpen = statusCategory !== 'done' && projects(org).find(projectId)?.status === 'active';
    const isCovered = !rule.projectId || rule.projectId === projectId;
    if (dueDate && isOpen && isCovered && isMeant(daysBetween(dayOf(dueDate), today)))
      follow(org, { event: 'scheduled', itemId: id, ruleId });
  }
});
