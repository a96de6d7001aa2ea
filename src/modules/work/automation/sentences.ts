import {
  ACTION_CHIP_LABEL,
  type ActionType,
  type AutomationAction,
  type AutomationCondition,
  type AutomationRule,
  type AutomationTemplate,
  type AutomationTrigger,
  CONDITION_WORDS,
} from '@/shared/automation';
import { daysBetween, formatDate } from '@/shared/basics/days';

import { ACTION_SETTING, categoryLabel, priorityLabel, titleWord, WHEN_CHIPS } from './vocabulary';

/** The chip of a trigger. A schedule without a chip of its own is "scheduled". */
export function whenKey({ type, config }: AutomationTrigger): string {
  if (type !== 'scheduled') return type;
  const schedule = config?.schedule ?? '';
  return ['due_today', 'overdue'].includes(schedule) ? schedule : 'scheduled';
}

export const triggerChipLabel = (trigger: AutomationTrigger) =>
  WHEN_CHIPS.find(({ key }) => key === whenKey(trigger))?.label ?? 'On a schedule';

export const whenPhrase = (trigger: AutomationTrigger) =>
  whenKey(trigger) === 'scheduled' ? 'a schedule' : triggerChipLabel(trigger).toLowerCase();

const actionPhrase = ({ type }: Pick<AutomationAction, 'type'>) => (ACTION_CHIP_LABEL[type] ?? 'act').toLowerCase();

/** "set status, assign and call a webhook". */
function joinPhrases(phrases: string[]): string {
  const last = phrases.at(-1) ?? 'choose an action';
  const others = phrases.slice(0, -1);
  return others.length ? `${others.join(', ')} and ${last}` : last;
}

export const thenPhrase = (actions: AutomationAction[]) => joinPhrases(actions.map(actionPhrase));

/** A rule in one sentence. It says that there are conditions, not which. */
export function describeRule(
  { trigger, conditions, actions }: Pick<AutomationRule, 'trigger' | 'conditions' | 'actions'>,
  withConditions = conditions.length > 0,
) {
  const condition = withConditions ? 'if it matches your conditions, ' : '';
  return `When ${whenPhrase(trigger)}, ${condition}then ${thenPhrase(actions)}.`;
}

const ASSIGNED: Record<string, string> = { reporter: 'Assign to reporter', unassign: 'Unassign' };

export function actionChipLabel({ type, config = {} }: AutomationAction): string {
  const { status, priority, assigneeId } = config;
  if (type === 'set_status' && status) return `Set status ${status}`;
  if (type === 'set_priority' && priority) return `Set priority ${priorityLabel(priority)}`;
  if (type === 'assign' && assigneeId) return ASSIGNED[assigneeId] ?? `Assign to ${assigneeId}`;
  if (type === 'notify') return 'Notify';
  return ACTION_CHIP_LABEL[type] ?? 'Action';
}

export const actionsChipLabel = (actions: AutomationAction[]) =>
  actions.map(actionChipLabel).join(' · ') || 'No action';

const conditionLabel = ({ field, op, value }: AutomationCondition) =>
  `${CONDITION_WORDS[field]} ${CONDITION_WORDS[op]} ${titleWord(value)}`;

export function templateIfLabel({ rule: { conditions = [], trigger } }: Pick<AutomationTemplate, 'rule'>): string {
  const { toCategory, schedule } = trigger.config ?? {};
  if (conditions.length > 0) return conditions.map(conditionLabel).join(' · ');
  if (toCategory?.toLowerCase() === 'done') return 'Status is done';
  if (schedule === 'overdue') return 'Item is overdue';
  if (toCategory) return `Status is ${categoryLabel(toCategory).toLowerCase()}`;
  return schedule === 'due_today' ? 'Item is due today' : 'Any item';
}

export function defaultAction(type: ActionType): AutomationAction {
  const [key, value] = ACTION_SETTING[type];
  return { type, config: { [key]: value } };
}

export const isSameLocalDay = (instant: string, now = new Date()) => daysBetween(new Date(instant), now) === 0;

const FIGURES = { year: 'numeric', month: 'numeric', day: 'numeric' } as const;
const TO_THE_SECOND = { ...FIGURES, hour: 'numeric', minute: 'numeric', second: 'numeric' } as const;

export const formatRunTime = (instant: string) => formatDate(new Date(instant), TO_THE_SECOND) || instant;
