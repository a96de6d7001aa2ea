import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/sayAloud';
import { countLabel } from '@/shared/countLabel';
import { LabeledField } from '@/ui/LabeledField';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useTold } from '@/ui/useTold';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';
import { useOverview } from './useOverview';

const EMPTY = { name: '' };

export function Notebooks({ onUnsaved }: { onUnsaved: (isUnsaved: boolean) => void }) {
  const overview = useOverview('Could not load notebooks.');
  const form = useForm(EMPTY);
  useTold(form.isChanged, onUnsaved);
  const create = useAction(async () => {
    await form.save(({ name }) => apiClient.createNotebook({ name: name.trim(), color: 'slate' }));
    sayAloud('Created');
    await overview.reload();
  }, 'Could not create the notebook.');
  return (
    <NotesPage page="Notebooks" loaded={overview} error={create.error}>
      <SaveNote />
      <Paragraph>The first notebook is a private Inbox. It starts empty.</Paragraph>
      {overview.data?.notebooks.map(({ id, name, shared, noteCount }) => (
        <Row key={id} title={name} detail={`${shared ? 'Company' : 'Private'} · ${countLabel(noteCount, 'note')}`} />
      ))}
      <LabeledField
        label="New notebook"
        autoCapitalize="sentences"
        maxLength={80}
        value={form.values.name}
        onChangeText={(name) => form.change({ name })}
        onSubmitEditing={() => form.values.name.trim() && create.run()}
      />
      <DarkButton
        title="Create notebook"
        disabled={!form.values.name.trim()}
        loading={create.running}
        onPress={create.run}
      />
    </NotesPage>
  );
}
