import type { PortfolioSummary, Sprint, WorkComment, WorkItem, WorkProject } from '@/shared/projects';
import type { CreateProject, CreateWorkItem, MoveWorkItem, UpdateWorkItem } from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

export const projectOperations = (rest: RestClient) => ({
  listProjects: () => rest.get<WorkProject[]>('/projects'),
  getProject: (id: string) => rest.get<WorkProject>(url`/projects/${id}`),
  portfolioSummary: () => rest.get<PortfolioSummary>('/projects/portfolio/summary'),
  createProject: (input: CreateProject) => rest.post<WorkProject>('/projects', input),
  getWorkItem: (id: string) => rest.get<WorkItem>(url`/projects/items/${id}`),
  listWorkComments: (itemId: string) => rest.get<WorkComment[]>(url`/projects/items/${itemId}/comments`),
  projectItems: (projectId: string, sprintId?: string) =>
    rest.get<WorkItem[]>(url`/projects/${projectId}/items`, ifSet({ sprintId })),
  createWorkItem: (projectId: string, input: CreateWorkItem) =>
    rest.post<WorkItem>(url`/projects/${projectId}/items`, input),
  moveWorkItem: (id: string, input: MoveWorkItem) => rest.post<WorkItem>(url`/projects/items/${id}/move`, input),
  updateWorkItem: (id: string, input: UpdateWorkItem) => rest.patch<WorkItem>(url`/projects/items/${id}`, input),
  listSprints: (projectId: string) => rest.get<Sprint[]>(url`/projects/${projectId}/sprints`),
  myTasks: () => rest.get<WorkItem[]>('/tasks', { assigneeId: 'me' }),
});
