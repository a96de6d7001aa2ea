import { randomUUID } from 'node:crypto';

import { type FlowTrigger, type MarketingFlow, parseFlow } from '@/shared';
import { HOUR, WEEK } from '@/shared/basics/durations';

import { everyMorning } from '../admin/mornings';
import { isSwitchedOff } from '../core/access';
import { fromNow, instant, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { deliverRecord, giveUpDeliveries, holdDeliveries, retryDeliveries } from '../core/webDeliveries';
import { isEmptyMessage } from '../sending/emptyMessage';
import { hasDate } from './dates';
import { hasTag, isOn, mayBeWrittenTo, type Subscriber, subscribers } from './people';
import { callOff, countWaiting, enqueue, FLOW_STEP } from './queue';

export type StoredFlow = MarketingFlow & {
  /** Who has changed the flow since a colleague has switched it on. */
  writerIds?: string[];
};

/** One person on their way through a flow, the step that comes next, and when. */
type Run = { id: string; flowId: string; subscriberId: string; step: number; due: string };

export const flows = (org: Org) => org.records<StoredFlow>('marketing-flow');
export const runs = (org: Org) => org.records<Run>('marketing-flow-run');

/** How long an hour in a flow is. Shorter ones let people try a flow out. */
const hour = () => 1000 * (Number(process.env.QUORVANE_FLOW_HOUR_SECONDS) || 3600);

function start(org: Org, { id: flowId }: MarketingFlow, { id: subscriberId }: Subscriber) {
  if (runs(org).count({ flowId, subscriberId }) > 0) return; // Nobody is in the same flow twice at a time.
  goOn(org, { id: randomUUID(), flowId, subscriberId, step: 0 }, now());
}

function goOn(org: Org, run: Omit<Run, 'due'>, time: Date) {
  runs(org).put({ ...run, due: time.toISOString() });
  org.schedule(FLOW_STEP, time, { runId: run.id });
}

type Meant = Pick<ReturnType<typeof parseFlow>, 'type' | 'audienceId'>;

/** Whether a flow is for somebody. Other programs hear of everybody who wants no more mail, on a list or not. */
const isFor = (org: Org, { type, audienceId }: Meant, { id }: Subscriber) =>
  (type === 'unsubscribed' && !audienceId) || isOn(org, audienceId, id);

/**
 * Starts the flows that wait for this to happen to somebody, and says whether there are any. Who joins, joins one
 * certain list.
 */
export function startFlows(org: Org, event: FlowTrigger, person: Subscriber, joinedId?: string): boolean {
  const isMeant = ({ definitionJson }: MarketingFlow) => {
    const flow = parseFlow(definitionJson);
    const isTheirs = !flow.audienceId || !joinedId || joinedId === flow.audienceId;
    return flow.type === event && isTheirs && isFor(org, flow, person);
  };
  const meant = flows(org).where({ enabled: true }).filter(isMeant);
  for (const flow of meant) start(org, flow, person);
  return meant.length > 0;
}

/** Takes the next step of a run. A letter waits for the hours at which its reader may get it, and the run waits with it. */
onDue<{ runId: string; isOut?: boolean }>(FLOW_STEP, (org, { runId, isOut }) => {
  const run = runs(org).find(runId);
  if (!run || run.due > now().toISOString() || countWaiting(org, { runId }) > 0) return;
  takeSteps(org, isOut ? runs(org).put({ ...run, step: run.step + 1 }) : run);
});

function takeSteps(org: Org, run: Run) {
  const { id: runId, flowId } = run;
  const flow = flows(org).find(flowId);
  const person = subscribers(org).find(run.subscriberId);
  if (!flow?.enabled || !person) return;
  if (isSwitchedOff(org, 'marketing')) return org.schedule(FLOW_STEP, fromNow(HOUR), { runId });
  const { type, audienceId, steps } = parseFlow(flow.definitionJson);
  if (!isFor(org, { type, audienceId }, person)) return runs(org).remove(runId);
  for (const [index, step] of steps.entries()) {
    if (index < run.step) continue;
    if (step.type === 'wait') return goOn(org, { ...run, step: index + 1 }, fromNow(Math.max(0, step.hours) * hour()));
    if (step.type === 'branch' && !hasTag(person, [step.tag])) break; // People with the tag go on.
    if (step.type === 'webhook') call(org, step.url, flow, person);
    if (step.type === 'send' && !isEmptyMessage(step.html) && mayBeWrittenTo(org, person)) {
      runs(org).put({ ...run, step: index, due: now().toISOString() });
      return enqueue(org, [person], { ...step, fromLocal: 'news' }, { flowId, audienceId, runId });
    }
  }
  runs(org).remove(runId);
}

const call = (org: Org, url: string, { id, name }: MarketingFlow, { email, fields, tags }: Subscriber) =>
  deliverRecord(org, { url, record: { flow: name, email, fields, tags }, ownerId: id });

const { begin } = everyMorning('dates that start a flow', {
  isOn: (org, id) => {
    const flow = flows(org).find(id);
    return flow?.enabled === true && parseFlow(flow.definitionJson).type === 'date';
  },
  look: (org, id, days) => {
    const flow = flows(org).find(id);
    if (!flow || isSwitchedOff(org, 'marketing')) return;
    const { audienceId, dateField } = parseFlow(flow.definitionJson);
    for (const person of subscribers(org).where({ status: 'subscribed' }))
      if (hasDate(org, person, dateField, days) && isOn(org, audienceId, person.id)) start(org, flow, person);
  },
});

/** How long people wait within a flow that is off. After a week it is too late to go on. */
const LONGEST_PAUSE = WEEK;

/** Lets a flow do what its switch says: one that is on waits for its dates and goes on with whoever is in it. */
export function turnFlow(org: Org, { id: flowId, enabled, definitionJson }: MarketingFlow, wasOn: boolean) {
  const { type, steps } = parseFlow(definitionJson);
  if (enabled && type === 'date') begin(org, flowId);
  const addresses = steps.flatMap((step) => (step.type === 'webhook' ? step.url : []));
  giveUpDeliveries(org, flowId, addresses);
  callOff(org, { flowId }); // Waiting letters are written anew, as the flow stands now.
  if (enabled === wasOn) return;
  const time = now().toISOString();
  const standing = runs(org).where({ flowId }, { by: 'due', below: fromNow(1).toISOString() });
  if (!enabled) {
    holdDeliveries(org, flowId);
    for (const run of standing) runs(org).put({ ...run, due: time });
    return;
  }
  retryDeliveries(org, flowId);
  for (const { id: runId, due } of standing)
    if (due < instant(time, -LONGEST_PAUSE)) runs(org).remove(runId);
    else org.schedule(FLOW_STEP, now(), { runId });
}

/** Turns off the flows of a list that is gone. They wait for another list, and for somebody who switches them on again. */
export function turnOffFlowsFor(org: Org, audienceId: string) {
  for (const flow of flows(org).where({ enabled: true }))
    if (parseFlow(flow.definitionJson).audienceId === audienceId)
      turnFlow(org, flows(org).put({ ...flow, enabled: false }), true);
}
