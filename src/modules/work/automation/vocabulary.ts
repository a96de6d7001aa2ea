import type { ActionType, AutomationTrigger } from '@/shared/automation';
import { capitalized } from '@/shared/basics/capitals';
import type { StatusCategory, WorkPriority } from '@/shared/projects';
import { HUES } from '@/theme/palettes';

export const WHEN_BLUE = HUES.blue;
export const IF_AMBER = '#F6B408';
export const THEN_GREEN = HUES.green;

/** What can set a rule off, as people choose it. */
export const WHEN_CHIPS: { key: string; label: string; trigger: AutomationTrigger }[] = [
  { key: 'item_created', label: 'Item created', trigger: { type: 'item_created', config: {} } },
  { key: 'item_updated', label: 'Item updated', trigger: { type: 'item_updated', config: {} } },
  { key: 'item_status_changed', label: 'Status changed', trigger: { type: 'item_status_changed', config: {} } },
  {
    key: 'overdue',
    label: 'Daily overdue pass',
    trigger: { type: 'scheduled', config: { schedule: 'overdue' } },
  },
  { key: 'due_today', label: 'Due today', trigger: { type: 'scheduled', config: { schedule: 'due_today' } } },
  { key: 'item_assigned', label: 'Item assigned', trigger: { type: 'item_assigned', config: {} } },
];

/** The one setting of each action, and its first value. */
export const ACTION_SETTING: Record<ActionType, [key: string, value: string]> = {
  set_status: ['status', ''],
  set_priority: ['priority', 'high'],
  assign: ['assigneeId', ''],
  add_comment: ['body', ''],
  notify: ['message', ''],
  webhook: ['url', ''],
};

const CATEGORIES: Record<StatusCategory, string> = {
  backlog: 'Backlog',
  todo: 'To do',
  in_progress: 'In progress',
  in_review: 'In review',
  done: 'Done',
};
const PRIORITY_LABELS: Record<WorkPriority, string> = {
  none: 'None',
  low: 'Low',
  medium: 'Medium',
  high: 'High',
  urgent: 'Urgent',
};

/** A word as a title: "p1" is P1. */
export const titleWord = (text: string) => capitalized(text.trim());

const labelIn = (labels: Record<string, string>, key: string) => (Object.hasOwn(labels, key) ? labels[key] : undefined);

export const categoryLabel = (key: string) => labelIn(CATEGORIES, key) ?? titleWord(key.replaceAll('_', ' '));
export const priorityLabel = (key: string) => labelIn(PRIORITY_LABELS, key) ?? titleWord(key);
