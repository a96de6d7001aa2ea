import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useAction } from '@/ui/loading/useAction';

import { DarkButton, NotesPage, Paragraph, SaveNote } from './kit';

const EMPTY = { title: '', url: '', body: '' };

type Props = { onOpen: (id: string) => void; onUnsaved: (isUnsaved: boolean) => void };

/** Keeps a passage from elsewhere as a note. */
export function Clip({ onOpen, onUnsaved }: Props) {
  const form = useForm(EMPTY);
  useTold(form.isChanged, onUnsaved);
  const { title, url, body } = form.values;
  const save = useAction(
    () =>
      form.save(async (typed) => {
        const clip = requestFrom(typed, () => ({ title: title.trim(), url: url.trim() || undefined, body }));
        onOpen((await apiClient.notesClip(clip)).id);
      }),
    'Could not save the clip.',
  );
  return (
    <NotesPage page="Clip" error={save.error}>
      <SaveNote />
      <Paragraph>
        Paste a title, a link, and text. This is not a browser extension. The clip is a normal note tagged clip.
      </Paragraph>
      <LabeledField
        label="Title"
        autoCapitalize="sentences"
        maxLength={200}
        value={title}
        onChangeText={(text) => form.change({ title: text })}
      />
      <LabeledField
        label="Link"
        placeholder="https://"
        keyboardType="url"
        maxLength={2000}
        value={url}
        onChangeText={(text) => form.change({ url: text })}
      />
      <LabeledField
        label="Text"
        multiline
        autoCapitalize="sentences"
        style={{ minHeight: 120 }}
        value={body}
        onChangeText={(text) => form.change({ body: text })}
      />
      <DarkButton title="Save clip" disabled={!title.trim()} loading={save.running} onPress={save.run} />
    </NotesPage>
  );
}
