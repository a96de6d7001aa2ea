import type {
  ActionType,
  AutomationAction,
  AutomationCondition,
  AutomationRule,
  AutomationTrigger,
} from '@/shared/automation';

import { defaultAction } from './sentences';

/** A rule as somebody writes it. */
export type RuleDraft = {
  name: string;
  trigger: AutomationTrigger;
  /** The conditions, or null for a rule that acts on every item. */
  conditions: AutomationCondition[] | null;
  actions: AutomationAction[];
};

export const NEW_CONDITION: AutomationCondition = { field: 'type', op: 'eq', value: '' };

export function draftOf(rule?: AutomationRule): RuleDraft {
  if (!rule) return { name: '', trigger: { type: 'item_created', config: {} }, conditions: null, actions: [] };
  const { name, trigger, conditions, actions } = rule;
  return { name, trigger, conditions: conditions.length > 0 ? conditions : null, actions };
}

/** Whether a condition is begun and empty. Without it, the rule would do more than it says. */
export const lacksCondition = ({ conditions }: RuleDraft) =>
  conditions !== null && !(conditions.length > 0 && conditions.every(({ value }) => value.trim()));

export const canSave = (draft: RuleDraft) =>
  draft.name.trim().length >= 2 && draft.actions.length > 0 && !lacksCondition(draft);

/** The request that a draft comes to. */
export const requestOf = ({ name, trigger, conditions, actions }: RuleDraft) => ({
  name: name.trim(),
  trigger,
  conditions: (conditions ?? []).map((condition) => ({ ...condition, value: condition.value.trim() })),
  actions,
});

/** A chip puts one action of its type into the rule, or takes all of them out. */
export const toggleAction = (actions: AutomationAction[], type: ActionType) =>
  actions.some((action) => action.type === type)
    ? actions.filter((action) => action.type !== type)
    : [...actions, defaultAction(type)];

/** A list with another entry in this place, or without the one there. */
export const replaceAt = <Item>(list: Item[], place: number, entry?: Item) =>
  list.flatMap((item, index) => (index === place ? (entry ?? []) : item));
