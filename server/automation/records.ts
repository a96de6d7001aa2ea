import type { AutomationRule } from '@/shared';

import type { Org } from '../core/store';

export type StoredRule = AutomationRule & {
  /** The person who has last said what the rule does. It writes in their name, or in an owner's once they are gone. */
  authorId?: string;
};

export const rules = (org: Org) => org.records<StoredRule>('automation-rule');

/** The addresses to which a rule sends what it acts on. One that is switched off sends nothing. */
export const addressesOf = (rule?: StoredRule) =>
  rule?.enabled ? rule.actions.filter(({ type }) => type === 'webhook').map(({ config }) => config?.url ?? '') : [];
