/*
 * Puts a rule's event, conditions and actions into words. Conditions and actions become lists of
 * parts in a fixed order, where a missing one is falsy and is filtered out before the rest are
 * joined.
 */
import { EVENT_WORDS, type SupportAutomation } from '@/shared/support';

import { pretty } from '../format';

type Rule = Pick<SupportAutomation, 'onEvent' | 'conditions' | 'actions'>;

export const whenLabel = (onEvent: Rule['onEvent']) => EVENT_WORDS[onEvent];

export function ifLabel({ conditions: { unassigned, status, priority } }: Pick<Rule, 'conditions'>) {
  const parts = [
    unassigned && 'It has no assignee',
    status && `Status is ${pretty(status)}`,
    priority && `Priority is ${pretty(priority)}`,
  ];
  // An unassigned rule with low priority gives 'It has no assignee · Priority is Low'. With no
  // parts the join is an empty string, and || puts the fallback in its place.
  return parts.filter(Boolean).join(' · ') || 'Any ticket';
}

export function thenLabel({ actions: { setPriority, setStatus, addTags = [] } }: Pick<Rule, 'actions'>) {
  const parts = [
    setPriority && `Set priority to ${pretty(setPriority)}`,
    setStatus && `Set status to ${pretty(setStatus)}`,
    addTags.length > 0 && `add the tag ${addTags.join(', ')}`,
  ];
  return parts.filter(Boolean).join(' and ') || 'No changes';
}
