import type { output } from 'zod';

import { type createWorkItemSchema, DEFAULT_STATUSES, type WorkItem, type WorkProject } from '@/shared';

import type { Org } from '../core/store';

type StoredProject = Omit<WorkProject, 'progress' | 'doneCount' | 'itemCount'>;

export type StoredItem = Omit<output<typeof createWorkItemSchema>, 'status'> &
  Pick<WorkItem, 'id' | 'key' | 'status' | 'statusCategory'> & {
    reporterId: string | null;
    /** The item's place among the others of its project. */
    order: number;
  };

export const projects = (org: Org) => org.records<StoredProject>('project');
export const workItems = (org: Org) => org.records<StoredItem>('work-item');

export const findProject = (org: Org, id: string) => projects(org).need(id, 'This project no longer exists.');
export const findItem = (org: Org, id: string) => workItems(org).need(id, 'This item no longer exists.');

export const columnsOf = ({ statuses }: StoredProject) => (statuses.length > 0 ? statuses : DEFAULT_STATUSES);
