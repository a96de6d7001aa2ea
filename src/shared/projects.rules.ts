import { z } from 'zod';

import { hexColor, partialOf, text, trimmed } from './fields.rules';
import {
  CONSTRAINT_KINDS,
  DEPENDENCY_KINDS,
  METHODOLOGIES,
  PRIORITIES,
  PROJECT_HEALTH,
  PROJECT_STATUSES,
  RELEASE_STATES,
  SEVERITIES,
  SPRINT_STATES,
  STATUS_CATEGORIES,
  WORK_ITEM_TYPES,
} from './projects';

const reference = text().nullish();
const day = text().nullish();
const cents = z.int().min(0).nullish();
const percent = z.number().min(0).max(100).optional();
const amount = z.number().min(0).max(100_000).nullish();

const boardStatusSchema = z.object({
  key: text(1, 40),
  name: text(1, 40),
  category: z.enum(STATUS_CATEGORIES),
  wipLimit: z.int().min(0).max(999).nullish(),
});

const labelSchema = z.object({ id: text(1), name: text(1, 40), color: text(1, 20) });

export const createProjectSchema = z.object({
  key: z
    .string()
    .trim()
    .toUpperCase()
    .regex(/^[A-Z][A-Z0-9]{1,9}$/, 'Use 2–10 letters/digits starting with a letter, e.g. WEB'),
  name: trimmed(2, 120, 'Project name is required'),
  description: text(0, 2000).nullish(),
  color: hexColor('Use a hex color').nullish(),
  leadId: reference,
  methodology: z.enum(METHODOLOGIES).default('scrum'),
  health: z.enum(PROJECT_HEALTH).optional(),
  budgetCents: cents,
  startDate: day,
  endDate: day,
});
export type CreateProject = z.input<typeof createProjectSchema>;

export const updateProjectSchema = partialOf(createProjectSchema.omit({ key: true })).extend({
  status: z.enum(PROJECT_STATUSES).optional(),
  progress: percent,
  spentCents: cents,
  statuses: z.array(boardStatusSchema).min(1).max(20).optional(),
  labels: z.array(labelSchema).max(50).optional(),
});

export const createWorkItemSchema = z.object({
  projectId: text(1),
  type: z.enum(WORK_ITEM_TYPES).default('task'),
  title: trimmed(1, 300, 'A title is required'),
  description: text(0, 20_000).nullish(),
  status: text(0, 40).optional(),
  priority: z.enum(PRIORITIES).default('none'),
  severity: z.enum(SEVERITIES).default('none'),
  assigneeId: reference,
  parentId: reference,
  sprintId: reference,
  releaseId: reference,
  labels: z.array(text()).max(50).optional(),
  startDate: day,
  dueDate: day,
  estimate: amount,
  estimateHours: amount,
  percentComplete: percent,
  wbsCode: text(0, 40).nullish(),
  constraintKind: z.enum(CONSTRAINT_KINDS).optional(),
  constraintDate: day,
  rank: text(0, 64).optional(),
});
/** The request for a new item. The path names the project. */
export type CreateWorkItem = Omit<z.input<typeof createWorkItemSchema>, 'projectId'>;

export const updateWorkItemSchema = partialOf(createWorkItemSchema.omit({ projectId: true })).extend({
  totalFloat: z.number().nullish(),
  freeFloat: z.number().nullish(),
  order: z.number().optional(),
});
export type UpdateWorkItem = z.input<typeof updateWorkItemSchema>;

export const moveWorkItemSchema = z.object({
  status: text(0, 40),
  order: z.number().optional(),
  rank: text(0, 64).optional(),
});
export type MoveWorkItem = z.input<typeof moveWorkItemSchema>;

export const createCommentSchema = z.object({ body: trimmed(1, 20_000) });

export const createSprintSchema = z.object({
  name: trimmed(1, 120),
  goal: text(0, 500).nullish(),
  startDate: day,
  endDate: day,
});

export const updateSprintSchema = partialOf(createSprintSchema).extend({
  state: z.enum(SPRINT_STATES).optional(),
  retroNotes: text(0, 10_000).nullish(),
});

export const createReleaseSchema = z.object({
  name: trimmed(1, 120),
  targetDate: day,
  description: text(0, 2000).nullish(),
  state: z.enum(RELEASE_STATES).optional(),
});

export const updateReleaseSchema = partialOf(createReleaseSchema);

export const createDependencySchema = z.object({
  predId: text(1),
  succId: text(1),
  kind: z.enum(DEPENDENCY_KINDS).default('FS'),
  lagDays: z.int().min(-3650).max(3650).default(0),
});
