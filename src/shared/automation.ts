export const TRIGGER_TYPES = [
  'item_created',
  'item_status_changed',
  'item_assigned',
  'item_updated',
  'scheduled',
] as const;
export type TriggerType = (typeof TRIGGER_TYPES)[number];

export const CONDITION_FIELDS = ['type', 'priority', 'status', 'statusCategory', 'projectId', 'label'] as const;
export type ConditionField = (typeof CONDITION_FIELDS)[number];

export const CONDITION_OPS = ['eq', 'neq', 'in', 'contains'] as const;
export type ConditionOp = (typeof CONDITION_OPS)[number];

export const ACTION_TYPES = ['set_status', 'set_priority', 'assign', 'add_comment', 'notify', 'webhook'] as const;
export type ActionType = (typeof ACTION_TYPES)[number];

/** What a condition compares, and how, as people read it. */
export const CONDITION_WORDS: Record<ConditionField | ConditionOp, string> = {
  type: 'Type',
  priority: 'Priority',
  status: 'Status',
  statusCategory: 'Status category',
  projectId: 'Project',
  label: 'Label',
  eq: 'is',
  neq: 'is not',
  in: 'is one of',
  contains: 'contains',
};

export const ACTION_CHIP_LABEL: Record<ActionType, string> = {
  set_status: 'Set status',
  set_priority: 'Set priority',
  assign: 'Assign',
  add_comment: 'Add a comment',
  notify: 'Notify the assignee',
  webhook: 'Call a webhook',
};

export type AutomationTrigger = {
  type: TriggerType;
  /**
   * The settings of the trigger. A changed status may wait for a `toCategory`; a scheduled one has a `schedule`,
   * "overdue" or "due_today".
   */
  config?: Record<string, string>;
};

export type AutomationCondition = { field: ConditionField; op: ConditionOp; value: string };

export type AutomationAction = {
  type: ActionType;
  /**
   * The settings of the action, by its type: `status`, `priority`, `assigneeId` (a person, "reporter" or "unassign"),
   * `body`, `message`, `url`.
   */
  config?: Record<string, string>;
};

/** What the server does by itself when something happens to a work item. */
export type AutomationRule = {
  id: string;
  name: string;
  enabled: boolean;
  projectId: string | null;
  trigger: AutomationTrigger;
  conditions: AutomationCondition[];
  actions: AutomationAction[];
};

export type AutomationRun = {
  id: string;
  status: 'success' | 'failed' | 'skipped';
  ruleName: string;
  itemKey?: string;
  message?: string;
  eventType?: string;
  at: string;
};

/** A ready-made rule. */
export type AutomationTemplate = {
  key: string;
  name: string;
  description: string;
  rule: Pick<AutomationRule, 'name' | 'trigger' | 'actions'> & { conditions?: AutomationCondition[] };
};

export const RULE_TEMPLATES: AutomationTemplate[] = [
  {
    key: 'auto-assign-bugs',
    name: 'Auto-assign new bugs to reporter',
    description: 'When a bug is created, assign it to whoever reported it.',
    rule: {
      name: 'Auto-assign new bugs',
      trigger: { type: 'item_created', config: {} },
      conditions: [{ field: 'type', op: 'eq', value: 'bug' }],
      actions: [{ type: 'assign', config: { assigneeId: 'reporter' } }],
    },
  },
  {
    key: 'urgent-comment',
    name: 'Flag urgent items',
    description: 'When an item is set to urgent, add a comment to flag it.',
    rule: {
      name: 'Flag urgent items',
      trigger: { type: 'item_updated', config: {} },
      conditions: [{ field: 'priority', op: 'eq', value: 'urgent' }],
      actions: [{ type: 'add_comment', config: { body: '\u26A0\uFE0F This item is now urgent.' } }],
    },
  },
  {
    key: 'done-notify',
    name: 'Notify when work is done',
    description: 'When an item moves to a done status, record a notification.',
    rule: {
      name: 'Notify on done',
      trigger: { type: 'item_status_changed', config: { toCategory: 'done' } },
      conditions: [],
      actions: [{ type: 'notify', config: { message: 'A work item was completed.' } }],
    },
  },
  {
    key: 'overdue-escalate',
    name: 'Escalate overdue items',
    description: 'Each day, raise overdue items to high priority.',
    rule: {
      name: 'Escalate overdue',
      trigger: { type: 'scheduled', config: { schedule: 'overdue' } },
      conditions: [],
      actions: [{ type: 'set_priority', config: { priority: 'high' } }],
    },
  },
];
