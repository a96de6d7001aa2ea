import { typedNumber } from '@/shared/basics/typedNumber';
import type { Pipeline, PipelineStage } from '@/shared/crm';

/** A stage while it is edited: its probability is what somebody types. */
export type StageDraft = Omit<PipelineStage, 'probability'> & { probability: string };

export const draftOf = (stages: PipelineStage[]): StageDraft[] =>
  stages.map((stage) => ({ ...stage, probability: `${stage.probability}` }));

/** Adds a stage before those that close a deal. */
export function addStage(stages: StageDraft[]): StageDraft[] {
  const open = stages.filter(({ outcome }) => outcome === 'open');
  const closing = stages.filter(({ outcome }) => outcome !== 'open');
  return [...open, { key: `stage-${Date.now()}`, label: 'New stage', probability: '50', outcome: 'open' }, ...closing];
}

/** The typed stages as the pipeline keeps them: with whole percents from 0 to 100. */
export function pipelineOf({ name, stages }: { name: string; stages: StageDraft[] }): Pipeline {
  if (stages.length < 2 || stages.length > 12) throw new Error('Keep between 2 and 12 stages.');
  if (stages.some(({ label }) => !label.trim())) throw new Error('Give every stage a name.');
  const percent = (probability: string) => {
    const number = typedNumber(probability.trim() || '0');
    if (Number.isNaN(number)) throw new Error('Write every probability as a number.');
    return Math.min(100, Math.max(0, Math.round(number)));
  };
  return {
    name: name.trim(),
    stages: stages.map(({ label, probability, ...stage }) => ({
      ...stage,
      label: label.trim(),
      probability: percent(probability),
    })),
  };
}
