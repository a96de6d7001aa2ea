import { type BoardStatus, DEFAULT_STATUSES, type WorkItem, type WorkProject } from '@/shared/projects';

/** The columns of a project's board. The backlog waits elsewhere. */
export const boardColumns = (project?: WorkProject) =>
  (project?.statuses?.length ? project.statuses : DEFAULT_STATUSES).filter(({ category }) => category !== 'backlog');

/** How full a column is, if it has a limit: "3/3". What forms bring may make it more than full. */
export function fillOf({ wipLimit }: BoardStatus, items: WorkItem[]) {
  if (!wipLimit) return null;
  return { text: `${items.length}/${wipLimit}`, isOver: items.length > wipLimit };
}
