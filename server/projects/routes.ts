import { z } from 'zod';

import {
  createProjectSchema,
  createWorkItemSchema,
  moveWorkItemSchema,
  type Sprint,
  updateWorkItemSchema,
} from '@/shared';
import { text } from '@/shared/fields.rules';

import type { MemberDoors } from '../core/doors';
import { ADDS } from '../core/unseen';
import { listWorkComments } from './comments';
import { listMyTasks } from './myTasks';
import { createProject, getProject, listProjects, summarizePortfolio } from './projects';
import { findProject } from './records';
import { addWorkItem, getWorkItem, listWorkItems, moveWorkItem, updateWorkItem } from './workItems';

export function projectRoutes(on: MemberDoors) {
  on.get('/projects', ({ org }) => listProjects(org));
  on.post('/projects', createProjectSchema, ({ org, body }) => createProject(org, body));
  on.get('/projects/portfolio/summary', ({ org }) => summarizePortfolio(org));
  on.get('/projects/:id', ({ org, params }) => getProject(org, params.id));
  on.get('/projects/:id/sprints', ({ org, params }) =>
    org.records<Sprint & { projectId: string }>('sprint').where({ projectId: findProject(org, params.id).id }),
  );

  on.get('/projects/:id/items', z.object({ sprintId: text().optional() }), ({ org, params, query }) =>
    listWorkItems(org, params.id, query.sprintId),
  );
  on.unseen(ADDS).post(
    '/projects/:id/items',
    createWorkItemSchema.omit({ projectId: true }),
    ({ org, user, params, body }) => addWorkItem(org, user, { ...body, projectId: params.id }),
  );
  on.get('/projects/items/:id', ({ org, params }) => getWorkItem(org, params.id));
  on.patch('/projects/items/:id', updateWorkItemSchema, ({ org, params, body }) =>
    updateWorkItem(org, params.id, body),
  );
  on.post('/projects/items/:id/move', moveWorkItemSchema, ({ org, params, step }) =>
    moveWorkItem(org, params.id, step),
  );
  on.get('/projects/items/:id/comments', ({ org, params }) => listWorkComments(org, params.id));

  // The client asks only for the person's own tasks.
  on.get('/tasks', ({ org, user }) => listMyTasks(org, user));
}
