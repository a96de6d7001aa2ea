import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/useLoaded';
import { useSystemBack } from '@/ui/useSystemBack';

import { NotesPage, SaveNote } from './kit';
import { NoteEditor } from './NoteEditor';

type Props = {
  id: string;
  onBack: () => void;
  onTrashed: () => void;
  onUnsaved: (isUnsaved: boolean) => void;
};

/** A note in place of its section. */
export function NotePage({ id, onBack, ...editor }: Props) {
  const ask = () => apiClient.note(id);
  const loaded = useLoaded(['notes', 'note', id], ask, 'Could not open this note.', { anew: true });
  useSystemBack(true, onBack);
  return (
    <NotesPage page="Note" back onBack={onBack} loaded={loaded}>
      <SaveNote />
      {loaded.data && <NoteEditor note={loaded.data} onChange={loaded.show} {...editor} />}
    </NotesPage>
  );
}
