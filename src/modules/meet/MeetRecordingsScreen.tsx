import { ActivityIndicator } from 'react-native';

import type { MeetRecording } from '@/shared/meet';
import { confirm } from '@/ui/dialogs';
import { useAction } from '@/ui/useAction';

import { ErrorText, GOLD } from './kit';
import { MeetScreen } from './MeetScreen';
import { useMeetStore } from './meet.store';
import { NoRecordings } from './NoRecordings';
import { PageTitle } from './PageTitle';
import { RecordingCard } from './RecordingCard';
import { RecordingPlayer } from './RecordingPlayer';
import { useLoadedOnFocus } from './useLoadedOnFocus';
import { usePlayer } from './usePlayer';

export function MeetRecordingsScreen() {
  const recordings = useMeetStore((s) => s.recordings);
  const error = useMeetStore((s) => s.error);
  const deleteRecording = useMeetStore((s) => s.deleteRecording);
  const loaded = useLoadedOnFocus(
    recordings.length > 0,
    useMeetStore((s) => s.loadRecordings),
  );
  const player = usePlayer();

  const remove = useAction(deleteRecording, 'Could not delete recording.');
  const askToRemove = async ({ id, roomTitle }: MeetRecording) => {
    const message = roomTitle || 'This recording';
    if (await confirm({ title: 'Delete recording?', message, action: 'Delete' })) remove.run(id);
  };

  return (
    <MeetScreen page="Recordings">
      <PageTitle
        title="Recordings"
        subtitle={`${recordings.length} ${recordings.length === 1 ? 'recording' : 'recordings'}`}
      />
      <ErrorText text={error ?? player.error} />
      {!loaded && <ActivityIndicator color={GOLD} />}
      {loaded && recordings.length === 0 && <NoRecordings />}
      {recordings.map((recording) => (
        <RecordingCard
          key={recording.id}
          recording={recording}
          fetching={player.fetchingId === recording.id}
          onPlay={() => player.play(recording)}
          onDelete={() => askToRemove(recording)}
        />
      ))}
      {player.film && <RecordingPlayer {...player.film} onClose={player.close} />}
    </MeetScreen>
  );
}
