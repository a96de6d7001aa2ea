import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { type MarketingFlow, parseFlow, type SessionUser, type saveAutomationSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { forgetDeliveries } from '../core/webDeliveries';
import { keepPlaces } from './flowPlaces';
import { flows, runs, type StoredFlow, turnFlow } from './flowRuns';
import { checkPostalAddress } from './letters';
import { audiences } from './people';
import { callOff } from './queue';
import { settingsOf } from './settings';

const findFlow = (org: Org, id: string) => flows(org).need(id, 'This flow no longer exists.');

const viewFlow = ({ writerIds: _, ...flow }: StoredFlow): MarketingFlow => flow;

export const listFlows = (org: Org) => flows(org).all().map(viewFlow);

export function saveFlow(org: Org, input: output<typeof saveAutomationSchema>, user?: SessionUser): MarketingFlow {
  const before = input.id ? findFlow(org, input.id) : undefined;
  const changed = { ...before, ...onNewest(before ?? {}, input), id: before?.id ?? randomUUID() };
  if (changed.enabled && user) checkPermission(org, user, 'mail.outside');
  // Nobody lets letters go out that they have not read.
  if (changed.enabled && before && !before.enabled) checkSeen({ definitionJson: before.definitionJson }, input);

  const isRewritten = changed.definitionJson !== before?.definitionJson;
  const writers = new Set(before?.writerIds);
  if (user && isRewritten) writers.add(user.id);
  const isStarted = changed.enabled && (isRewritten || !before?.enabled);
  if (isStarted) checkStart(org, changed);
  const isByWriter = !user || writers.has(user.id);
  if (isStarted && user && isByWriter && settingsOf(org).approval_required)
    refuse(
      403,
      `You have written this flow, so a colleague switches it on.${isRewritten ? ' Save it switched off.' : ''}`,
    );

  const flow = flows(org).put({ ...changed, writerIds: isStarted && !isByWriter ? [] : [...writers] });
  if (before && isRewritten) keepPlaces(org, before, flow);
  if (isRewritten || before?.enabled !== flow.enabled) turnFlow(org, flow, before?.enabled ?? false);
  return viewFlow(flow);
}

/** Refuses to start a flow that could do nothing. */
function checkStart(org: Org, { definitionJson }: MarketingFlow) {
  const { type, audienceId, dateField, steps } = parseFlow(definitionJson);
  if (audienceId && !audiences(org).find(audienceId)) refuse(409, 'The list of this flow is gone. Choose another one.');
  if (type === 'date' && !dateField.trim()) refuse(409, 'Name the date field that this flow waits for.');
  if (steps.some((step) => step.type === 'send')) checkPostalAddress(org);
}

/** Deletes a flow. Whoever is on their way through it gets nothing more of it. */
export function deleteFlow(org: Org, id: string, step: object) {
  checkSeen(viewFlow(findFlow(org, id)), step);
  flows(org).remove(id);
  runs(org).removeWhere({ flowId: id });
  callOff(org, { flowId: id });
  forgetDeliveries(org, id);
}
