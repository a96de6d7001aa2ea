import { randomUUID } from 'node:crypto';

import { type FlowTrigger, type MarketingFlow, parseFlow } from '@/shared';
import { isDate } from '@/shared/days';
import { HOUR, WEEK } from '@/shared/durations';

import { everyMorning } from '../admin/mornings';
import { isSwitchedOff } from '../core/access';
import { fromNow, instant, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { deliverRecord } from '../core/webDeliveries';
import { isEmptyMessage } from '../sending/emptyMessage';
import { isOn, type Subscriber, subscribers } from './people';
import { callOff, enqueue } from './queue';

/** One person on their way through a flow, the step that comes next, and when. */
type Run = { id: string; flowId: string; subscriberId: string; step: number; due: string };

export const flows = (org: Org) => org.records<MarketingFlow>('marketing-flow');
export const runs = (org: Org) => org.records<Run>('marketing-flow-run');

const STEP = 'next step of a flow';

/** How long an hour in a flow is. Shorter ones let people try a flow out. */
const hour = () => 1000 * (Number(process.env.QUORVANE_FLOW_HOUR_SECONDS) || 3600);

function start(org: Org, { id: flowId }: MarketingFlow, { id: subscriberId }: Subscriber) {
  if (runs(org).count({ flowId, subscriberId }) > 0) return; // Nobody is in the same flow twice at a time.
  goOn(org, { id: randomUUID(), flowId, subscriberId, step: 0 }, now());
}

function goOn(org: Org, run: Omit<Run, 'due'>, time: Date) {
  runs(org).put({ ...run, due: time.toISOString() });
  org.schedule(STEP, time, { runId: run.id });
}

/**
 * Starts the flows that wait for this to happen to somebody, and says whether there are any. Who joins, joins one
 * certain list.
 */
export function startFlows(org: Org, event: FlowTrigger, person: Subscriber, joinedId?: string): boolean {
  const isMeant = ({ definitionJson }: MarketingFlow) => {
    const { type, audienceId } = parseFlow(definitionJson);
    const isForThem = !audienceId || (joinedId ? joinedId === audienceId : isOn(org, audienceId, person.id));
    return type === event && isForThem;
  };
  const meant = flows(org).where({ enabled: true }).filter(isMeant);
  for (const flow of meant) start(org, flow, person);
  return meant.length > 0;
}

onDue<{ runId: string }>(STEP, (org, { runId }) => {
  const run = runs(org).find(runId);
  const flow = run && flows(org).find(run.flowId);
  const person = run && subscribers(org).find(run.subscriberId);
  if (!flow?.enabled || !person || run.due > now().toISOString()) return;
  if (isSwitchedOff(org, 'marketing')) return org.schedule(STEP, fromNow(HOUR), { runId });
  const { audienceId, steps } = parseFlow(flow.definitionJson);
  if (audienceId && !isOn(org, audienceId, person.id)) return runs(org).remove(runId);
  for (const [index, step] of steps.entries()) {
    if (index < run.step) continue;
    if (step.type === 'wait') return goOn(org, { ...run, step: index + 1 }, fromNow(Math.max(0, step.hours) * hour()));
    if (step.type === 'branch' && !person.tags.includes(step.tag)) break; // It goes on for people with the tag.
    if (step.type === 'send' && !isEmptyMessage(step.html))
      enqueue(org, [person], { ...step, fromLocal: 'news' }, { flowId: flow.id, audienceId });
    if (step.type === 'webhook') call(org, step.url, flow, person);
  }
  runs(org).remove(runId);
});

const call = (org: Org, url: string, { name }: MarketingFlow, { email, fields, tags }: Subscriber) =>
  deliverRecord(org, { url, record: { flow: name, email, fields, tags } });

/** A date comes once, like 2027-03-31, or without its year every year. */
const IS_DATE = /^(\d{4}-)?\d{2}-\d{2}$/;

/** The dates that are reached on a day. The 29th of February comes on the 28th in years that lack it. */
function reachedOn(day: string) {
  const leapDay = `${day.slice(0, 4)}-02-29`;
  return day.endsWith('-02-28') && !isDate(leapDay) ? [day, leapDay] : [day];
}

const { begin } = everyMorning('dates that start a flow', {
  isOn: (org, id) => {
    const flow = flows(org).find(id);
    return flow?.enabled === true && parseFlow(flow.definitionJson).type === 'date';
  },
  look: (org, id, days) => {
    const flow = flows(org).find(id);
    if (!flow || isSwitchedOff(org, 'marketing')) return;
    const { audienceId, dateField } = parseFlow(flow.definitionJson);
    const reached = days.flatMap(reachedOn);
    for (const person of subscribers(org).where({ status: 'subscribed' })) {
      const date = person.fields[dateField.trim()]?.trim() ?? '';
      const isReached = IS_DATE.test(date) && reached.some((day) => day.endsWith(date));
      if (isReached && (!audienceId || isOn(org, audienceId, person.id))) start(org, flow, person);
    }
  },
});

/** While a flow is off, everybody in it waits where they are. After a week it is too late to go on. */
const LONGEST_PAUSE = WEEK;

/** Lets a flow do what its switch says: one that is on waits for its dates and goes on with whoever is in it. */
export function turnFlow(org: Org, { id: flowId, enabled, definitionJson }: MarketingFlow) {
  if (!enabled) return callOff(org, { flowId });
  if (parseFlow(definitionJson).type === 'date') begin(org, flowId);
  const time = now().toISOString();
  for (const { id: runId, due } of runs(org).where({ flowId }, { by: 'due', below: time }))
    if (due < instant(time, -LONGEST_PAUSE)) runs(org).remove(runId);
    else org.schedule(STEP, now(), { runId });
}
