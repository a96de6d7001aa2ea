import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { countLabel } from '@/shared/basics/countLabel';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useAction } from '@/ui/loading/useAction';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';
import { useOverview } from './useOverview';

const EMPTY = { name: '' };

export function Notebooks({ onUnsaved }: { onUnsaved: (isUnsaved: boolean) => void }) {
  const overview = useOverview('Could not load notebooks.');
  const form = useForm(EMPTY);
  useTold(form.isChanged, onUnsaved);
  const create = useAction(async () => {
    await form.save((typed) =>
      apiClient.createNotebook(requestFrom(typed, ({ name }) => ({ name: name.trim(), color: 'slate' }))),
    );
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
