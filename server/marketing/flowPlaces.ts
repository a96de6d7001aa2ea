import { diffIndices } from 'node-diff3';

import { type MarketingFlow, parseFlow } from '@/shared';

import type { Org } from '../core/store';
import { runs } from './flowRuns';

type Change = ReturnType<typeof diffIndices>[number];

/**
 * Where somebody goes on who stood before a step that has changed: before the same one, or before what stands there
 * instead.
 */
function placeAfter(changes: Change[], step: number) {
  let place = step;
  for (const { buffer1, buffer2 } of changes) {
    const [from, end] = [buffer1[0], buffer1[0] + buffer1[1]];
    if (from <= step && step < end) return buffer2[0] + Math.max(0, Math.min(step - from, buffer2[1] - (end - step)));
    if (from < step) place += buffer2[1] - buffer1[1];
  }
  return place;
}

/** Keeps the places of people within a flow, so that nobody loses a step when others come or go. */
export function keepPlaces(org: Org, before: MarketingFlow, after: MarketingFlow) {
  const stepsOf = ({ definitionJson }: MarketingFlow) =>
    parseFlow(definitionJson).steps.map((step) => JSON.stringify(step));
  const changes = diffIndices(stepsOf(before), stepsOf(after));
  for (const run of runs(org).where({ flowId: after.id })) {
    const step = placeAfter(changes, run.step);
    if (step !== run.step) runs(org).put({ ...run, step });
  }
}
