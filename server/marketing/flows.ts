import { randomUUID } from 'node:crypto';

import { diffIndices } from 'node-diff3';
import type { output } from 'zod';

import { type MarketingFlow, parseFlow, type SessionUser, type saveAutomationSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { forgetDeliveries } from '../core/webDeliveries';
import { flows, runs, type StoredFlow, turnFlow } from './flowRuns';
import { checkPostalAddress } from './letters';
import { audiences } from './people';
import { callOff } from './queue';
import { settingsOf } from './settings';

const findFlow = (org: Org, id: string) => flows(org).need(id, 'This flow no longer exists.');

const view = ({ writerIds: _, ...flow }: StoredFlow): MarketingFlow => flow;

export const listFlows = (org: Org) => flows(org).all().map(view);

export function saveFlow(org: Org, input: output<typeof saveAutomationSchema>, user?: SessionUser): MarketingFlow {
  const before = input.id ? findFlow(org, input.id) : undefined;
  const id = before?.id ?? randomUUID();
  const changed = { ...before, ...onNewest(before ?? {}, input), id };
  // No letter goes out that nobody has read.
  if (changed.enabled && before && !before.enabled) checkSeen({ definitionJson: before.definitionJson }, input);
  const flow = flows(org).put({ ...changed, writerIds: writersOf(org, changed, before, user) });
  if (before) keepPlaces(org, before, flow);
  const { enabled = false, definitionJson = '' } = before ?? {};
  if (enabled !== flow.enabled || definitionJson !== flow.definitionJson) turnFlow(org, flow, enabled);
  return view(flow);
}

/** Who has written what a flow does now. Whoever starts it answers for that, and may have to be a colleague. */
function writersOf(org: Org, flow: StoredFlow, before?: StoredFlow, user?: SessionUser) {
  const { type: trigger, audienceId, dateField, steps } = parseFlow(flow.definitionJson);
  const isRewritten = flow.definitionJson !== before?.definitionJson;
  const writerIds = new Set(before?.writerIds);
  if (user && isRewritten) writerIds.add(user.id);
  if (flow.enabled && (isRewritten || !before.enabled)) {
    if (audienceId && !audiences(org).find(audienceId))
      refuse(409, 'The list of this flow is gone. Choose another one.');
    if (trigger === 'date' && !dateField.trim()) refuse(409, 'Name the date field that this flow waits for.');
    if (steps.some(({ type }) => type === 'send')) checkPostalAddress(org);
    if (user && !writerIds.has(user.id)) return [];
    if (user && settingsOf(org).approval_required)
      refuse(
        403,
        `You have written this flow, so a colleague switches it on.${isRewritten ? ' Save it switched off.' : ''}`,
      );
  }
  return [...writerIds];
}

type Change = ReturnType<typeof diffIndices>[number];

/** Where somebody goes on who stood before a step: before the same one, or before what stands there instead. */
function placeAfter(changes: Change[], step: number) {
  let place = step;
  for (const { buffer1, buffer2 } of changes) {
    const [from, end] = [buffer1[0], buffer1[0] + buffer1[1]];
    if (from <= step && step < end) return buffer2[0] + Math.max(0, Math.min(step - from, buffer2[1] - (end - step)));
    if (from < step) place += buffer2[1] - buffer1[1];
  }
  return place;
}

function keepPlaces(org: Org, before: MarketingFlow, after: MarketingFlow) {
  const stepsOf = ({ definitionJson }: MarketingFlow) =>
    parseFlow(definitionJson).steps.map((step) => JSON.stringify(step));
  const changes = diffIndices(stepsOf(before), stepsOf(after));
  if (changes.length === 0) return;
  for (const run of runs(org).where({ flowId: after.id })) {
    const step = placeAfter(changes, run.step);
    if (step !== run.step) runs(org).put({ ...run, step });
  }
}

/** Whoever is on their way through it gets nothing more of it. */
export function deleteFlow(org: Org, id: string, step?: object) {
  checkSeen(findFlow(org, id), step);
  flows(org).remove(id);
  runs(org).removeWhere({ flowId: id });
  callOff(org, { flowId: id });
  forgetDeliveries(org, id);
}
