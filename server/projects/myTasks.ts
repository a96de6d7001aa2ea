import type { SessionUser, WorkItem } from '@/shared';

import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { projects, workItems } from './records';
import { viewItems } from './workItems';

/** What somebody has to do: first what is due first, then what has no day, and at the end what is done. */
export function listMyTasks(org: Org, { id: assigneeId }: SessionUser): WorkItem[] {
  const place = ({ statusCategory, dueDate }: WorkItem) => (statusCategory === 'done' ? '~~' : (dueDate ?? '~'));
  const isActive = remember((id: string) => projects(org).find(id)?.status === 'active');
  const found = workItems(org)
    .where({ assigneeId }, { by: 'order' })
    .filter(({ projectId }) => isActive(projectId))
    .sort((a, b) => (place(a) < place(b) ? -1 : Number(place(a) > place(b))));
  return viewItems(org, found);
}
