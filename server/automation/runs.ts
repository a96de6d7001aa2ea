import { randomUUID } from 'node:crypto';

import type { AutomationRun } from '@/shared';
import { cut } from '@/shared/basics/cut';

import { now } from '../core/clock';
import type { Org } from '../core/store';
import { onDelivery } from '../core/webDeliveries';

type StoredRun = AutomationRun & {
  ruleId: string;
  number: number;
  /** What it did before it called a webhook that has not answered yet. */
  done?: string;
};

const KEPT = 500;

const runs = (org: Org) => org.records<StoredRun>('automation-run');

/** A log is read at a glance, however much a rule has to say. */
const brief = (message = '') => (message.length > 500 ? `${cut(message, 499)}…` : message);

/** Keeps what a rule did. An old entry goes for every new one. */
export function logRun(org: Org, run: Omit<StoredRun, 'id' | 'number' | 'at'>): StoredRun {
  const number = org.nextNumber('automation run');
  runs(org).removeWhere({ number: number - KEPT });
  return runs(org).put({
    ...run,
    message: brief(run.message),
    id: randomUUID(),
    number,
    at: now().toISOString(),
  });
}

/** What came of a run that had to wait for others. */
export const settleRun = (org: Org, run: StoredRun, outcome: Pick<AutomationRun, 'status' | 'message'>) =>
  runs(org).put({ ...run, ...outcome, message: brief(outcome.message) });

onDelivery((org, id, hasArrived) => {
  const run = runs(org).find(id);
  if (run?.done === undefined) return;
  const note = hasArrived ? 'Called the webhook.' : 'The webhook was called in vain.';
  const message = `${run.done} ${note}`.trim();
  settleRun(org, { ...run, done: undefined }, { status: hasArrived ? 'success' : 'failed', message });
});

export const listRuns = (org: Org, ruleId?: string): AutomationRun[] =>
  runs(org).where(ruleId ? { ruleId } : {}, { by: 'at', descending: true });
