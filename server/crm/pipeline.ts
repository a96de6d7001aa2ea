import type { output } from 'zod';

import { CRM_DEFAULT_STAGES, type Pipeline, type PipelineStage, type updatePipelineSchema } from '@/shared';

import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

/** An organisation has one pipeline. */
const ID = 'sales';
const pipelines = (org: Org) => org.records<Pipeline & { id: string }>('pipeline');

export function getPipeline(org: Org): Pipeline {
  const { name, stages } = pipelines(org).find(ID) ?? { name: 'Sales pipeline', stages: CRM_DEFAULT_STAGES };
  return { name, stages };
}

/** The stage for deals that name none of this pipeline. */
export const firstStage = ({ stages }: Pipeline) =>
  stages.find(({ outcome }) => outcome === 'open') ?? (stages[0] as PipelineStage);

export function updatePipeline(org: Org, changes: output<typeof updatePipelineSchema>): Pipeline {
  const before = getPipeline(org);
  const { name, stages } = { ...before, ...onNewest(before, changes) };
  const keys = stages.map(({ key }) => key);
  if (new Set(keys).size < keys.length) refuse(400, 'Two stages have the same key.');
  // A colleague may have added a stage since this person opened the stages.
  for (const { key, label } of before.stages)
    if (!keys.includes(key) && org.records<{ id: string; stageKey: string }>('deal').count({ stageKey: key }) > 0)
      refuse(409, `“${label}” still has deals. Open the stages again, or move its deals first.`);
  return pipelines(org).put({ id: ID, name, stages });
}
