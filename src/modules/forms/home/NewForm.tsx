/*
 * Draws the panel for naming a new form and choosing its template. It keeps no state: the name,
 * the error and the running flag come from the creation hook, and the chosen template from the
 * parent, so closing the panel loses none of them.
 */
import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { FormTemplate } from '@/shared/forms';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { Panel } from '@/ui/Panel';

import { Choices, FormsChip, FormsField } from '../kit';
import type { useCreateForm } from './useCreateForm';

type Props = {
  templates: FormTemplate[];
  /** The chosen template. */
  templateId: string;
  onChoose: (templateId: string) => void;
  /**
   * Has to be the same hook result that the parent reads. The button stays disabled while the
   * trimmed name is empty or a creation is running.
   */
  creation: ReturnType<typeof useCreateForm>;
};

export function NewForm({ templates, templateId, onChoose, creation }: Props) {
  return (
    <Panel>
      <FormsField
        ref={keysGoTo}
        label="Form name"
        testID="forms-name"
        placeholder="Front desk"
        value={creation.name}
        onChangeText={creation.setName}
      />
      <Choices label="Template">
        {templates.map(({ id, name }) => (
          <FormsChip key={id} label={name} selected={id === templateId} onPress={() => onChoose(id)} />
        ))}
      </Choices>
      <ErrorLine text={creation.error} />
      <AccentButton
        compact
        title={creation.running ? 'Creating…' : 'Create form'}
        disabled={!creation.canCreate}
        onPress={() => creation.run(templateId)}
      />
    </Panel>
  );
}
