import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type {
  BoardStatus,
  createWorkItemSchema,
  moveWorkItemSchema,
  SessionUser,
  TriggerType,
  updateWorkItemSchema,
  WorkItem,
} from '@/shared';
import { isDate } from '@/shared/basics/days';

import { needModule } from '../core/access';
import { checkSeen, onNewest } from '../core/newest';
import { needPerson, personName } from '../core/people';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { columnsOf, findItem, findProject, type StoredItem, workItems } from './records';

export type ItemEvent = Exclude<TriggerType, 'scheduled'>;
type Listener = (org: Org, event: ItemEvent, itemId: string) => void;
const listeners = new Set<Listener>();

/** Calls the listener for whatever happens to a piece of work, as part of the request in which it happens. */
export const onItemEvent = (listener: Listener) => void listeners.add(listener);

/** Tells the listeners, and gives the item as it is after all that followed. */
function tell(org: Org, { id }: StoredItem, events: ItemEvent[]): WorkItem {
  for (const event of events) for (const listener of listeners) listener(org, event, id);
  return viewItem(org, findItem(org, id));
}

/** An item with the name of whoever it is assigned to, as they are called now. */
export function viewItem(org: Org, item: StoredItem, nameOf = (id: string) => personName(org, id)): WorkItem {
  return { ...item, assigneeLabel: item.assigneeId ? nameOf(item.assigneeId) : undefined };
}

export function viewItems(org: Org, items: StoredItem[]): WorkItem[] {
  const nameOf = remember((id: string) => personName(org, id));
  return items.map((item) => viewItem(org, item, nameOf));
}

const keepItem = (org: Org, item: StoredItem) =>
  workItems(org).put(item, [item.key, item.title, item.description].join(' '));

function checkDays({ startDate, dueDate }: { startDate?: string | null; dueDate?: string | null }) {
  for (const day of [startDate, dueDate])
    if (typeof day === 'string' && !isDate(day)) refuse(400, 'Write the day as 2027-03-31.');
}

function checkAssignee(org: Org, id?: string | null) {
  if (id) needModule(org, needPerson(org, id), 'projects');
}

const lastPlace = (org: Org) => org.nextNumber('place of an item');

/** Refuses an item for a column that is full. */
function checkRoom(org: Org, projectId: string, { key, name, wipLimit }: BoardStatus) {
  if (wipLimit && workItems(org).count({ projectId, status: key }) >= wipLimit)
    refuse(409, `“${name}” is full: it holds ${wipLimit} ${wipLimit === 1 ? 'item' : 'items'} at most.`);
}

/**
 * Puts a piece of work onto the board of a project, also into a full column. Where none is named, it goes into the
 * first that people see. Work that comes in by a form or a note has no reporter, unless somebody is known to have sent
 * it.
 */
export function createWorkItem(
  org: Org,
  reporter: Pick<SessionUser, 'id'> | null,
  input: output<typeof createWorkItemSchema>,
): WorkItem {
  checkDays(input);
  checkAssignee(org, input.assigneeId);
  const project = findProject(org, input.projectId);
  const columns = columnsOf(project);
  const column =
    columns.find(({ key }) => key === input.status) ??
    columns.find(({ category }) => category !== 'backlog') ??
    (columns[0] as BoardStatus);
  const item = keepItem(org, {
    ...input,
    assigneeId: input.assigneeId || null,
    id: randomUUID(),
    key: `${project.key}-${org.nextNumber(`item ${project.id}`)}`,
    status: column.key,
    statusCategory: column.category,
    reporterId: reporter?.id ?? null,
    order: lastPlace(org),
  });
  return tell(org, item, item.assigneeId ? ['item_created', 'item_assigned'] : ['item_created']);
}

/** Adds what somebody writes to the column that they have chosen. */
export function addWorkItem(org: Org, user: SessionUser, input: output<typeof createWorkItemSchema>): WorkItem {
  const column = columnsOf(findProject(org, input.projectId)).find(({ key }) => key === input.status);
  if (column) checkRoom(org, input.projectId, column);
  return createWorkItem(org, user, input);
}

/** The column that an item is to go into. */
function openColumn(org: Org, item: StoredItem, status: string): BoardStatus {
  const column =
    columnsOf(findProject(org, item.projectId)).find(({ key }) => key === status) ??
    refuse(400, `This project has no column “${status}”.`);
  if (column.key !== item.status) checkRoom(org, item.projectId, column);
  return column;
}

/** What has happened to an item between two states. Its place on the board says nothing about the work. */
function eventsBetween(before: StoredItem, after: StoredItem): ItemEvent[] {
  const about = ({ order, rank, status, statusCategory, assigneeId, ...rest }: StoredItem) => JSON.stringify(rest);
  const events = {
    item_status_changed: after.status !== before.status,
    item_assigned: Boolean(after.assigneeId) && after.assigneeId !== before.assigneeId,
    item_updated: about(after) !== about(before),
  };
  return (Object.keys(events) as (keyof typeof events)[]).filter((event) => events[event]);
}

/** Changes an item, or moves it to another column, where it comes last unless it has a place. */
export function updateWorkItem(org: Org, id: string, input: output<typeof updateWorkItemSchema>): WorkItem {
  const before = findItem(org, id);
  const changes = onNewest(before, input);
  checkDays(changes);
  const column = changes.status === undefined ? undefined : openColumn(org, before, changes.status);
  checkAssignee(org, changes.assigneeId);
  const isMoved = column && column.key !== before.status;
  const after = keepItem(org, {
    ...before,
    ...(isMoved && { statusCategory: column.category, order: lastPlace(org) }),
    ...changes,
  });
  return tell(org, after, eventsBetween(before, after));
}

/** Moves an item, unless a colleague has moved it on meanwhile. */
export function moveWorkItem(org: Org, id: string, to: output<typeof moveWorkItemSchema>): WorkItem {
  checkSeen(findItem(org, id), to);
  return updateWorkItem(org, id, to);
}

/** Hands the unfinished work of somebody who leaves to a colleague. */
export function handOverItems(org: Org, assigneeId: string, heir: SessionUser) {
  for (const item of workItems(org).where({ assigneeId }))
    if (item.statusCategory !== 'done') keepItem(org, { ...item, assigneeId: heir.id });
}

export const getWorkItem = (org: Org, id: string) => viewItem(org, findItem(org, id));

export const listWorkItems = (org: Org, projectId: string, sprintId?: string): WorkItem[] =>
  viewItems(
    org,
    workItems(org).where({ projectId: findProject(org, projectId).id, ...(sprintId && { sprintId }) }, { by: 'order' }),
  );
