import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { NotesPage, SaveNote } from './kit';
import { NoteEditor } from './NoteEditor';
import { NoteText } from './NoteText';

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
  const { data: note } = loaded;
  return (
    <NotesPage page="Note" back onBack={onBack} loaded={loaded} waiting="Loading note…">
      {note?.readOnly ? (
        <NoteText note={note} />
      ) : (
        <>
          <SaveNote />
          {note && <NoteEditor note={note} onChange={loaded.show} {...editor} />}
        </>
      )}
    </NotesPage>
  );
}
