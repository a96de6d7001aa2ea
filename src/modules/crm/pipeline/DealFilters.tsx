import type { PipelineBoard } from '@/shared/crm';
import { SideBySide } from '@/ui/SideBySide';

import { CrmChip } from '../kit';
import type { Filter } from './figures';

type Props = { board: PipelineBoard; filter: Filter; onChange: (filter: Filter) => void };

/** Narrows the deals to a stage and to whoever owns them. */
export function DealFilters({ board: { pipeline, deals }, filter, onChange }: Props) {
  const owners = new Map(deals.map(({ ownerId, ownerName }) => [ownerId, ownerName]));
  const stage = (key: string, label: string) => (
    <CrmChip key={key} label={label} on={filter.stage === key} onPress={() => onChange({ ...filter, stage: key })} />
  );
  const owner = (id: string, label: string) => (
    <CrmChip key={id} label={label} on={filter.owner === id} onPress={() => onChange({ ...filter, owner: id })} />
  );
  return (
    <>
      <SideBySide label="Stage">
        {stage('all', 'All stages')}
        {pipeline.stages.map(({ key, label }) => stage(key, label))}
      </SideBySide>
      <SideBySide label="Owner">
        {owner('all', 'All owners')}
        {[...owners].map(([id, name]) => owner(id, name))}
      </SideBySide>
    </>
  );
}
