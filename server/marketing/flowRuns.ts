import { randomUUID } from 'node:crypto';

import { type FlowTrigger, type MarketingFlow, parseFlow } from '@/shared';
import { isDate } from '@/shared/days';

import { organizationOf } from '../admin/organization';
import { nextMorning, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { deliverRecord } from '../core/webDeliveries';
import { addDays, dayAt } from '../core/zone';
import { isOn, type Subscriber, subscribers } from './people';
import { enqueue } from './queue';

export type StoredFlow = MarketingFlow & {
  /** The day on which it last looked at people's dates. */
  lastPass?: string;
};

/** One person on their way through a flow, and the step that comes next. */
type Run = { id: string; flowId: string; subscriberId: string; step: number };

export const flows = (org: Org) => org.records<StoredFlow>('marketing-flow');
export const runs = (org: Org) => org.records<Run>('marketing-flow-run');

const STEP = 'next step of a flow';
const PASS = 'dates that start a flow';

/** How long an hour in a flow is. Shorter ones let people try a flow out. */
const hour = () => 1000 * (Number(process.env.QUORVANE_FLOW_HOUR_SECONDS) || 3600);

function start(org: Org, { id: flowId }: MarketingFlow, { id: subscriberId }: Subscriber) {
  if (runs(org).count({ flowId, subscriberId }) > 0) return; // Nobody is in the same flow twice at a time.
  const run = runs(org).put({ id: randomUUID(), flowId, subscriberId, step: 0 });
  org.schedule(STEP, now(), { runId: run.id });
}

/** Starts the flows that wait for this to happen to somebody. Who joins, joins one certain list. */
export function startFlows(org: Org, event: FlowTrigger, person: Subscriber, joinedId?: string) {
  for (const flow of flows(org).where({ enabled: true })) {
    const { type, audienceId } = parseFlow(flow.definitionJson);
    const isMeant = !audienceId || (joinedId ? joinedId === audienceId : isOn(org, audienceId, person.id));
    if (type === event && isMeant) start(org, flow, person);
  }
}

onDue<{ runId: string }>(STEP, (org, { runId }) => {
  const run = runs(org).find(runId);
  const flow = run && flows(org).find(run.flowId);
  const person = run && subscribers(org).find(run.subscriberId);
  if (!flow || !person) return;
  for (const [index, step] of parseFlow(flow.definitionJson).steps.entries()) {
    if (index < run.step) continue;
    if (step.type === 'wait') {
      runs(org).put({ ...run, step: index + 1 });
      return org.schedule(STEP, new Date(now().getTime() + Math.max(0, step.hours) * hour()), { runId });
    }
    if (step.type === 'branch' && !person.tags.includes(step.tag)) break; // It goes on for people with the tag.
    if (step.type === 'send') enqueue(org, [person], { ...step, fromLocal: 'news' }, { flowId: flow.id });
    if (step.type === 'webhook') call(org, step.url, flow, person);
  }
  runs(org).remove(runId);
});

const call = (org: Org, url: string, { name }: MarketingFlow, { email, fields, tags }: Subscriber) =>
  deliverRecord(org, { url, record: { flow: name, email, fields, tags } });

/** A flow that waits for dates looks at them at once, and from then on every morning. */
export function startPasses(org: Org, { id: flowId, enabled, definitionJson }: MarketingFlow) {
  if (enabled && parseFlow(definitionJson).type === 'date') org.schedule(PASS, now(), { flowId });
}

/** A date comes once, like 2027-03-31, or without its year every year. */
const IS_DATE = /^(\d{4}-)?\d{2}-\d{2}$/;

/** The dates that are reached on a day. The 29th of February comes on the 28th in years that lack it. */
function reachedOn(day: string) {
  const leapDay = `${day.slice(0, 4)}-02-29`;
  return day.endsWith('-02-28') && !isDate(leapDay) ? [day, leapDay] : [day];
}

/** Today, and the mornings before it that the server slept through. After a week it is too late to make up for one. */
const daysSince = (looked: string | undefined, today: string) =>
  [6, 5, 4, 3, 2, 1, 0].map((back) => addDays(today, -back)).filter((day) => day === today || (looked && looked < day));

onDue<{ flowId: string; looked?: string }>(PASS, (org, { flowId, looked }) => {
  const flow = flows(org).find(flowId);
  const { type, audienceId, dateField } = parseFlow(flow?.definitionJson);
  const { timezone } = organizationOf(org);
  const today = dayAt(timezone, now().getTime());
  // One that was switched off and on has looked already, and its next morning is arranged.
  if (!flow?.enabled || type !== 'date' || flow.lastPass === today) return;
  flows(org).put({ ...flow, lastPass: today });
  org.schedule(PASS, nextMorning(timezone), { flowId, looked: today });
  const reached = daysSince(looked, today).flatMap(reachedOn);
  for (const person of subscribers(org).where({ status: 'subscribed' })) {
    const date = person.fields[dateField.trim()]?.trim() ?? '';
    const isReached = IS_DATE.test(date) && reached.some((day) => day.endsWith(date));
    if (isReached && (!audienceId || isOn(org, audienceId, person.id))) start(org, flow, person);
  }
});
