import type { AutomationCondition, ConditionField, ConditionOp } from '@/shared';

import type { Org } from '../core/store';
import { columnsOf, findProject, type StoredItem } from '../projects/records';

/** All that a condition may call an item by: what is stored, and what people read on their screens. */
const NAMES: Record<ConditionField, (item: StoredItem, project: ReturnType<typeof findProject>) => unknown[]> = {
  type: ({ type }) => [type],
  priority: ({ priority }) => [priority],
  status: ({ status }, project) => [status, columnsOf(project).find(({ key }) => key === status)?.name],
  statusCategory: ({ statusCategory }) => [statusCategory],
  projectId: (_item, { id, key, name }) => [id, key, name],
  label: ({ labels = [] }) => labels,
};

const OPS: Record<ConditionOp, (names: string[], value: string) => boolean> = {
  eq: (names, value) => names.includes(value),
  neq: (names, value) => !names.includes(value),
  in: (names, value) => value.split(',').some((one) => names.includes(one.trim())),
  contains: (names, value) => names.some((name) => name.includes(value)),
};

/** People write "In Progress" for what is stored as "in_progress", and "To do" for "todo". */
export const plain = (text: unknown) =>
  String(text ?? '')
    .toLowerCase()
    .replace(/[\s_]+/g, '');

/** A condition that nobody has completed is met by nothing: a rule must never do more than it says. */
export const meets =
  (org: Org, item: StoredItem) =>
  ({ field, op, value }: AutomationCondition): boolean =>
    plain(value) !== '' && OPS[op](NAMES[field](item, findProject(org, item.projectId)).map(plain), plain(value));
