import type { SessionUser, WorkItem } from '@/shared';

import type { Org } from '../core/store';
import { projects, workItems } from './records';
import { viewItem } from './workItems';

/** What somebody has to do: first what is due first, then what has no day, and at the end what is done. */
export function listMyTasks(org: Org, { id: assigneeId }: SessionUser): WorkItem[] {
  const place = ({ statusCategory, dueDate }: WorkItem) => (statusCategory === 'done' ? '~~' : (dueDate ?? '~'));
  return workItems(org)
    .where({ assigneeId }, { by: 'order' })
    .filter(({ projectId }) => projects(org).find(projectId)?.status === 'active')
    .sort((a, b) => (place(a) < place(b) ? -1 : Number(place(a) > place(b))))
    .map((item) => viewItem(org, item));
}
