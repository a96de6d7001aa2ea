import { useState } from 'react';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useAction } from '@/ui/loading/useAction';
import { SaidLine } from '@/ui/SaidLine';
import { TextLink } from '@/ui/TextLink';

import { NotesPage, Paragraph, Row, SaveNote } from './kit';
import { useOverview } from './useOverview';

const EMPTY = { from: '', to: '' };

export function Tags({ onUnsaved }: { onUnsaved: (isUnsaved: boolean) => void }) {
  const overview = useOverview('Could not load tags.');
  const [renamed, setRenamed] = useState(EMPTY);
  const form = useForm(renamed);
  useTold(form.isChanged, onUnsaved);
  const [said, say] = useState('');
  const rename = useAction(async () => {
    say('');
    await form.save(async ({ from, to }) => {
      const { updated } = await apiClient.notesRenameTag(from, to);
      setRenamed({ from, to });
      say(`${countLabel(updated, 'note')} updated.`);
    });
    await overview.reload();
  }, 'Could not rename that tag.');
  return (
    <NotesPage page="Tags" loaded={overview} error={rename.error}>
      <SaveNote />
      {overview.data?.tags.length === 0 && <Paragraph>No tags yet.</Paragraph>}
      {overview.data?.tags.map(({ tag, count }) => (
        <Row key={tag} title={`${tag} · ${count}`} />
      ))}
      <LabeledField
        label="From tag"
        maxLength={40}
        value={form.values.from}
        onChangeText={(from) => form.change({ from })}
      />
      <LabeledField label="To tag" maxLength={40} value={form.values.to} onChangeText={(to) => form.change({ to })} />
      <TextLink title="Rename" disabled={rename.running} onPress={rename.run} />
      <SaidLine text={said} />
    </NotesPage>
  );
}
