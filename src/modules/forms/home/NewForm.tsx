import { useState } from 'react';

import type { FormTemplate } from '@/shared/forms';
import { ErrorLine } from '@/ui/ErrorLine';
import { Panel } from '@/ui/Panel';

import { FormsButton, FormsChip, FormsField, Muted, Row } from '../kit';
import type { useCreateForm } from './useCreateForm';

type Props = { templates: FormTemplate[]; creation: ReturnType<typeof useCreateForm> };

export function NewForm({ templates, creation }: Props) {
  const [templateId, setTemplateId] = useState('blank');
  return (
    <Panel>
      <FormsField
        label="Form name"
        testID="forms-name"
        placeholder="Front desk"
        value={creation.name}
        onChangeText={creation.setName}
      />
      <Muted text="Template" />
      <Row>
        {templates.map(({ id, name }) => (
          <FormsChip key={id} label={name} selected={id === templateId} onPress={() => setTemplateId(id)} />
        ))}
      </Row>
      <ErrorLine text={creation.error} />
      <FormsButton
        title={creation.running ? 'Creating…' : 'Create form'}
        disabled={!creation.canCreate}
        onPress={() => creation.run(templateId)}
      />
    </Panel>
  );
}
