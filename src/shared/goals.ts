export const OBJECTIVE_LEVELS = ['company', 'team', 'individual'] as const;
export type ObjectiveLevel = (typeof OBJECTIVE_LEVELS)[number];

export const OBJECTIVE_STATUSES = ['on_track', 'at_risk', 'off_track', 'done'] as const;
export type ObjectiveStatus = (typeof OBJECTIVE_STATUSES)[number];

export const KR_TYPES = ['percent', 'number', 'currency', 'boolean'] as const;

export type KeyResult = {
  id: string;
  title: string;
  startValue: number;
  targetValue: number;
  currentValue: number;
  /** The progress in per cent of the way from start to target. */
  progress: number;
};

/** A note on a goal. */
export type GoalNote = { id: string; note: string; authorName: string; at: string };

export type Objective = {
  id: string;
  title: string;
  description?: string | null;
  level: ObjectiveLevel;
  status: ObjectiveStatus;
  /** The progress in per cent. */
  progress?: number;
  ownerLabel?: string;
  keyResults?: KeyResult[];
  /** The latest first. */
  notes?: GoalNote[];
};
