import type { FormResponse } from '@/shared/forms';

/** How many records of each kind finished responses have created. */
export function madeBy(responses: FormResponse[]) {
  const made = { crm_lead: 0, support_ticket: 0, work_task: 0 };
  const runs = responses.filter(({ status }) => status === 'submitted').flatMap(({ actions }) => actions);
  for (const { kind, status } of runs) if (status === 'created') made[kind]++;
  return made;
}
