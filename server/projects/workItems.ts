import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { type createWorkItemSchema, DEFAULT_STATUSES, type WorkItem, type WorkProject } from '@/shared';

import { users } from '../core/session';
import type { Org } from '../core/store';

type StoredItem = WorkItem & { projectId: string };

/** Puts a piece of work onto the board of a project. */
export function createWorkItem(org: Org, input: output<typeof createWorkItemSchema>): WorkItem {
  const project = org.records<WorkProject>('project').need(input.projectId, 'This project no longer exists.');
  const columns = project.statuses.length > 0 ? project.statuses : DEFAULT_STATUSES;
  const column = columns.find(({ key }) => key === input.status) ?? columns[0];
  const assignee = input.assigneeId ? users(org).find(input.assigneeId) : undefined;
  const item: StoredItem = {
    ...input,
    id: randomUUID(),
    key: `${project.key}-${org.nextNumber(`item ${project.id}`)}`,
    status: column?.key ?? '',
    statusCategory: column?.category,
    assigneeLabel: assignee?.fullName ?? assignee?.email,
  };
  return org.records<StoredItem>('work-item').put(item, [item.key, item.title, item.description].join(' '));
}
