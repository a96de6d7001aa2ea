import { type ActionType, PRIORITIES, type SessionUser } from '@/shared';
import { memberName } from '@/shared/directory';

import { whoMayOpen } from '../core/access';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { addWorkComment } from '../projects/comments';
import { columnsOf, findProject, type StoredItem } from '../projects/records';
import { updateWorkItem } from '../projects/workItems';
import { plain } from './conditions';
import { tell } from './letters';
import type { StoredRule } from './records';

type Task = {
  org: Org;
  item: StoredItem;
  config: Record<string, string | undefined>;
  rule: StoredRule;
};

/** Finds whom a rule names: by id, address or name. */
const findPerson = (org: Org, who: string): SessionUser | undefined =>
  users(org).find(who) ??
  users(org)
    .all()
    .find(({ email, fullName }) => [email, fullName].some((name) => plain(name) === plain(who)));

function assign({ org, item, config: { assigneeId = '' } }: Task) {
  const who = plain(assigneeId);
  if (who === 'unassign') {
    updateWorkItem(org, item.id, { assigneeId: null });
    return 'Nobody is assigned now.';
  }
  if (!who) refuse(400, 'The rule does not say whom to assign.');
  const isReporter = who === 'reporter';
  const person = isReporter ? item.reporterId && users(org).find(item.reporterId) : findPerson(org, assigneeId);
  if (!person)
    return refuse(400, isReporter ? 'Nobody here has reported this item.' : `Nobody here is “${assigneeId}”.`);
  if (person.id === item.assigneeId) return '';
  updateWorkItem(org, item.id, { assigneeId: person.id });
  return `Assigned to ${memberName(person)}.`;
}

function notify({ org, item, config, rule }: Task) {
  const message = config.message?.trim() || rule.name;
  const assignee = item.assigneeId ? users(org).find(item.assigneeId) : undefined;
  if (!assignee) return `${message} (Nobody is assigned, so nobody was told.)`;
  if (whoMayOpen(org, 'projects', [assignee]).length === 0)
    return `${message} (${memberName(assignee)} cannot open Work Management, so nobody was told.)`;
  tell(org, item, { rule, person: assignee, message });
  return `${message} (Told ${memberName(assignee)}.)`;
}

/**
 * What rules do with an item. Each action says what it has done, which is nothing where all is so already, or refuses
 * with the reason.
 */
export const ACTIONS: Record<Exclude<ActionType, 'webhook'>, (task: Task) => string> = {
  set_status: ({ org, item, config: { status = '' } }) => {
    const isMeant = (name: string) => plain(name) === plain(status);
    const column = columnsOf(findProject(org, item.projectId)).find(({ key, name }) => isMeant(key) || isMeant(name));
    if (column?.key === item.status) return '';
    updateWorkItem(org, item.id, { status: column?.key ?? status });
    return `Moved to ${column?.name}.`;
  },
  // A rule without a choice shows "High" as chosen.
  set_priority: ({ org, item, config, rule }) => {
    const priority = PRIORITIES.find((one) => one === (config.priority || 'high'));
    if (!priority) return refuse(400, `There is no priority “${config.priority}”.`);
    const isLess = PRIORITIES.indexOf(priority) < PRIORITIES.indexOf(item.priority);
    // Nothing becomes less urgent by being late.
    if (priority === item.priority || (isLess && rule.trigger.config?.schedule === 'overdue')) return '';
    updateWorkItem(org, item.id, { priority });
    return `Set the priority to ${priority}.`;
  },
  assign,
  add_comment: ({ org, item, config, rule }) => {
    const body = config.body?.trim() || refuse(400, 'The rule has no text for its comment.');
    addWorkComment(org, item.id, { authorLabel: `Automation: ${rule.name}`, body });
    return 'Added a comment.';
  },
  notify,
};
