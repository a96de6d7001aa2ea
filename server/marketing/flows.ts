import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { MarketingFlow, saveAutomationSchema } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';
import { flows, runs, turnFlow } from './flowRuns';
import { callOff } from './queue';

const findFlow = (org: Org, id: string) => flows(org).need(id, 'This flow no longer exists.');

export const listFlows = (org: Org) => flows(org).all();

export function saveFlow(org: Org, input: output<typeof saveAutomationSchema>): MarketingFlow {
  const before = input.id ? findFlow(org, input.id) : { id: randomUUID() };
  const flow = flows(org).put({ ...before, ...onNewest(before, input), id: before.id });
  turnFlow(org, flow);
  return flow;
}

/** Whoever is on their way through it gets nothing more of it. */
export function deleteFlow(org: Org, id: string) {
  flows(org).remove(findFlow(org, id).id);
  runs(org).removeWhere({ flowId: id });
  callOff(org, { flowId: id });
}
