import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { type createProjectSchema, METHODOLOGY_STATUSES, type PortfolioSummary, type WorkProject } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { findProject, projects, workItems } from './records';

const percent = (part: number, whole: number) => (whole ? Math.round((100 * part) / whole) : 0);

function viewProject(org: Org, project: ReturnType<typeof findProject>) {
  const itemCount = workItems(org).count({ projectId: project.id });
  const doneCount = workItems(org).count({ projectId: project.id, statusCategory: 'done' });
  return { ...project, itemCount, doneCount, progress: percent(doneCount, itemCount) };
}

export const listProjects = (org: Org): WorkProject[] =>
  projects(org)
    .all()
    .map((project) => viewProject(org, project));

export const getProject = (org: Org, id: string): WorkProject => viewProject(org, findProject(org, id));

export function createProject(org: Org, input: output<typeof createProjectSchema>): WorkProject {
  const [namesake] = projects(org).where({ key: input.key });
  if (namesake) refuse(409, `The key ${input.key} belongs to “${namesake.name}”. Choose another one.`);
  const statuses = METHODOLOGY_STATUSES[input.methodology];
  return viewProject(
    org,
    projects(org).put({ health: 'on_track', ...input, id: randomUUID(), status: 'active', statuses }),
  );
}

export function summarizePortfolio(org: Org): PortfolioSummary {
  const active = projects(org)
    .where({ status: 'active' })
    .map((project) => viewProject(org, project));
  const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
  return {
    activeProjects: active.length,
    openItems: sum(active.map(({ itemCount, doneCount }) => itemCount - doneCount)),
    avgProgress: active.length ? Math.round(sum(active.map(({ progress }) => progress)) / active.length) : 0,
    atRisk: active.filter(({ health }) => health === 'at_risk' || health === 'blocked').length,
  };
}
