import type { AutomationRule } from '@/shared';

import { everyMorning } from '../admin/mornings';
import { organizationOf } from '../admin/organization';
import type { Org } from '../core/store';
import { dayAt } from '../core/zone';
import { projects, type StoredItem, workItems } from '../projects/records';
import { follow } from './engine';
import { inOneLetter } from './letters';
import { rules } from './records';

/** Which items a pass is about, by the day on which they are due. It is for today, and for days that were missed. */
const SCHEDULES: Record<string, (due: string, days: string[]) => boolean> = {
  overdue: (due, [today = '']) => due < today,
  due_today: (due, days) => days.includes(due),
};

const { begin } = everyMorning('daily pass of a rule', {
  isOn: (org, id) => {
    const rule = rules(org).find(id);
    return rule?.enabled === true && rule.trigger.type === 'scheduled';
  },
  look: (org, ruleId, days) => {
    const rule = rules(org).find(ruleId);
    const isMeant = SCHEDULES[rule?.trigger.config?.schedule ?? ''];
    if (!rule || !isMeant) return;
    const { timezone } = organizationOf(org);
    const dayOf = (date: string) => (date.includes('T') ? dayAt(timezone, Date.parse(date)) : date);
    const isFound = ({ projectId, dueDate, statusCategory }: StoredItem) =>
      dueDate &&
      isMeant(dayOf(dueDate), days) &&
      statusCategory !== 'done' &&
      (!rule.projectId || rule.projectId === projectId) &&
      projects(org).find(projectId)?.status === 'active';
    inOneLetter(org, () => {
      for (const { id: itemId } of workItems(org).where({}, { by: 'dueDate', from: '0' }).filter(isFound))
        follow(org, { event: 'scheduled', itemId, ruleId });
    });
  },
});

/** A rule that is switched on looks at once at what is due, and from then on early every morning. */
export function startPasses(org: Org, { id, enabled, trigger }: AutomationRule) {
  if (enabled && trigger.type === 'scheduled') begin(org, id);
}
