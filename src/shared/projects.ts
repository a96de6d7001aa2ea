export const METHODOLOGIES = ['scrum', 'kanban', 'waterfall', 'hybrid'] as const;
export type Methodology = (typeof METHODOLOGIES)[number];

export const PROJECT_STATUSES = ['active', 'archived'] as const;

export const PROJECT_HEALTH = ['on_track', 'at_risk', 'blocked', 'on_hold'] as const;
export type ProjectHealth = (typeof PROJECT_HEALTH)[number];

export const WORK_ITEM_TYPES = ['epic', 'story', 'task', 'bug', 'subtask', 'milestone', 'phase'] as const;
export type WorkItemType = (typeof WORK_ITEM_TYPES)[number];

export const PRIORITIES = ['none', 'low', 'medium', 'high', 'urgent'] as const;
export type WorkPriority = (typeof PRIORITIES)[number];

export const SEVERITIES = ['none', 'minor', 'major', 'critical', 'blocker'] as const;

/** The categories that the statuses of all projects share. */
export const STATUS_CATEGORIES = ['backlog', 'todo', 'in_progress', 'in_review', 'done'] as const;
export type StatusCategory = (typeof STATUS_CATEGORIES)[number];

/** Dependencies from the predecessor to the successor: finish to start, start to start, finish to finish, start to finish. */
export const DEPENDENCY_KINDS = ['FS', 'SS', 'FF', 'SF'] as const;

/** Constraints: as soon or as late as possible, must start or finish on, start or finish no earlier or no later than. */
export const CONSTRAINT_KINDS = ['ASAP', 'ALAP', 'MSO', 'MFO', 'SNET', 'SNLT', 'FNET', 'FNLT'] as const;

export const SPRINT_STATES = ['planned', 'active', 'completed'] as const;

export const RELEASE_STATES = ['planned', 'in_progress', 'released', 'cancelled'] as const;

/** One column of a project's board. */
export type BoardStatus = {
  /** The key, which a work item holds as its status. */
  key: string;
  name: string;
  category: StatusCategory;
  /** The most items that the column should hold. Without a limit, or with 0, it takes any number. */
  wipLimit?: number | null;
};

export const DEFAULT_STATUSES: BoardStatus[] = [
  { key: 'backlog', name: 'Backlog', category: 'backlog' },
  { key: 'todo', name: 'To Do', category: 'todo' },
  { key: 'in_progress', name: 'In Progress', category: 'in_progress', wipLimit: 5 },
  { key: 'in_review', name: 'In Review', category: 'in_review', wipLimit: 3 },
  { key: 'done', name: 'Done', category: 'done' },
];

/** The columns that a new project begins with. */
export const METHODOLOGY_STATUSES: Record<Methodology, BoardStatus[]> = {
  scrum: DEFAULT_STATUSES,
  kanban: [
    { key: 'backlog', name: 'Backlog', category: 'backlog' },
    { key: 'todo', name: 'Ready', category: 'todo' },
    { key: 'in_progress', name: 'In Progress', category: 'in_progress', wipLimit: 4 },
    { key: 'in_review', name: 'Review', category: 'in_review', wipLimit: 3 },
    { key: 'done', name: 'Done', category: 'done' },
  ],
  waterfall: [
    { key: 'todo', name: 'Not started', category: 'todo' },
    { key: 'in_progress', name: 'In progress', category: 'in_progress' },
    { key: 'in_review', name: 'Under review', category: 'in_review' },
    { key: 'done', name: 'Complete', category: 'done' },
  ],
  hybrid: DEFAULT_STATUSES,
};

export type WorkProject = {
  id: string;
  key: string;
  name: string;
  methodology: Methodology;
  health?: ProjectHealth;
  status: (typeof PROJECT_STATUSES)[number];
  /** The progress in per cent. */
  progress?: number;
  doneCount?: number;
  itemCount?: number;
  /** The project's own columns, or none when it has the default ones. */
  statuses: BoardStatus[];
};

export type PortfolioSummary = { activeProjects: number; openItems: number; avgProgress: number; atRisk: number };

export type WorkItem = {
  id: string;
  /** The name by which people call the item: the project's key and a number. */
  key: string;
  title: string;
  description?: string | null;
  type: WorkItemType;
  /** The key of one of the project's statuses. */
  status: string;
  statusCategory?: StatusCategory;
  priority: WorkPriority;
  /** The estimate in points. */
  estimate?: number | null;
  assigneeLabel?: string;
  startDate?: string | null;
  dueDate?: string | null;
};

export type WorkComment = { id: string; authorLabel?: string; body: string };

export type Sprint = {
  id: string;
  name: string;
  goal?: string | null;
  state: (typeof SPRINT_STATES)[number];
  startDate?: string | null;
  endDate?: string | null;
};
