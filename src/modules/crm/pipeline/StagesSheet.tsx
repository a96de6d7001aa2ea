import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Pipeline } from '@/shared/crm';
import { AccentButton } from '@/ui/AccentButton';
import { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';

import { CrmSheet } from '../frames';
import { CrmField, CrmNote } from '../kit';
import { addStage, draftOf, pipelineOf, type StageDraft } from './stages';

type Props = { pipeline: Pipeline; onClose: () => void; onSaved: () => unknown };

/** Names the pipeline and its stages, and says how likely a deal is won at each. */
export function StagesSheet({ pipeline, onClose, onSaved }: Props) {
  const form = useForm({ name: pipeline.name, stages: draftOf(pipeline.stages) }, 'pipeline');
  const { name, stages } = form.values;
  const change = (key: string, fields: Partial<StageDraft>) =>
    form.change((now) => ({
      stages: now.stages.map((stage) => (stage.key === key ? { ...stage, ...fields } : stage)),
    }));
  const added = stages.findLast(({ key }) => !pipeline.stages.some((stage) => stage.key === key))?.key;

  const save = useAction(async () => {
    await form.save((values) => apiClient.crmUpdatePipeline(requestFrom(values, pipelineOf)));
    onClose();
    sayAloud('Saved');
    void onSaved();
  }, 'Could not save the stages.');

  return (
    <CrmSheet title="Pipeline stages" typed={form.changes} busy={save.running} error={save.error} onClose={onClose}>
      <CrmField label="Pipeline name" value={name} onChangeText={(text) => form.change({ name: text })} />
      {stages.map(({ key, label, probability }) => (
        <InView key={key} of={key === added ? key : null}>
          <Panel label={label}>
            <CrmField label={`${label} name`} value={label} onChangeText={(text) => change(key, { label: text })} />
            <CrmField
              label="Probability"
              keyboardType="number-pad"
              value={probability}
              onChangeText={(text) => change(key, { probability: text })}
            />
          </Panel>
        </InView>
      ))}
      <QuietButton title="Add stage" onPress={() => form.change((now) => ({ stages: addStage(now.stages) }))} />
      <CrmNote text="Probability is the chance of winning at that stage. Won and lost stay at the end of the board." />
      <AccentButton
        title={save.running ? 'Saving…' : 'Save stages'}
        disabled={save.running || !name.trim()}
        onPress={save.run}
      />
    </CrmSheet>
  );
}
