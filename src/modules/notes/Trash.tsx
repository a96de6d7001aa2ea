import { apiClient } from '@/api/client';
import type { NoteSummary } from '@/shared/notes';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { together, useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { rowsOf } from '@/ui/page/Page';
import { TextLink } from '@/ui/TextLink';

import { NotesPage, Paragraph, Row, SaveNote } from './kit';

export function Trash() {
  const ask = () => apiClient.notesItems({ trashed: true });
  const trash = useLoaded(['notes', 'trash'], ask, 'Could not load trash.');
  // The list loads again also after a failure: the note may have gone from it meanwhile.
  const restore = useAction((id: string) => apiClient.restoreNote(id).finally(trash.reload), 'Could not restore.');
  const remove = useAction(
    (note: NoteSummary) => apiClient.deleteNote(note.id, note).finally(trash.reload),
    'Could not delete.',
  );
  const hasMoved = useRowLeft(trash.data?.length);
  const busy = restore.running || remove.running || hasMoved;
  return (
    <NotesPage
      page="Trash"
      loaded={trash}
      error={together(restore, remove).error}
      rows={rowsOf(trash.data, (note) => {
        const { id, title } = note;
        const name = title || 'Untitled note';
        return (
          <Row title={name}>
            <TextLink title="Restore" label={`Restore ${name}`} disabled={busy} onPress={() => restore.run(id)} />
            <TextLink
              title="Delete permanently"
              label={`Delete ${name} permanently`}
              danger
              disabled={busy}
              onPress={() => remove.run(note)}
            />
          </Row>
        );
      })}
    >
      <SaveNote />
      <Paragraph>Trashed notes stay for 30 days. Permanent delete works only after a note is in trash.</Paragraph>
      {trash.data?.length === 0 && <Paragraph>Trash is empty.</Paragraph>}
    </NotesPage>
  );
}
