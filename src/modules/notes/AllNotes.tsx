import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { ListFrame } from '@/ui/lists/ListFrame';
import type { ListPlace } from '@/ui/lists/LongList';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { RefreshButton } from '@/ui/RefreshButton';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';

const head = { gap: spacing.lg, padding: spacing.lg };
const row = { paddingHorizontal: spacing.lg };

type Props = { onOpen: (id: string) => void; startAt?: ListPlace; onLeave: (place: ListPlace) => void };

export function AllNotes({ onOpen, startAt, onLeave }: Props) {
  const notes = useLoaded(['notes', 'all'], apiClient.notesItems, 'Could not load notes.');
  const create = useAction(async () => onOpen((await apiClient.createNote({})).id), 'Could not create a note.');
  return (
    <NotesPage
      page="All notes"
      fills
      right={<RefreshButton refreshing={notes.refreshing} onPress={() => void notes.reload()} />}
    >
      <ListFrame
        startAt={startAt}
        onLeave={onLeave}
        loaded={notes}
        items={notes.data ?? []}
        header={
          <View style={head}>
            <SaveNote />
            <DarkButton
              title={create.running ? 'Creating…' : 'New note'}
              disabled={create.running}
              onPress={create.run}
            />
            <ErrorLine text={create.error} />
          </View>
        }
        renderItem={({ id, title, pinned, notebookName }) => (
          <View style={row}>
            <Row
              title={`${pinned ? 'Pinned · ' : ''}${title || 'Untitled note'}`}
              detail={notebookName}
              onPress={() => onOpen(id)}
            />
          </View>
        )}
        empty={
          <View style={row}>
            <Paragraph>No notes yet. New note starts an empty one.</Paragraph>
          </View>
        }
      />
    </NotesPage>
  );
}
