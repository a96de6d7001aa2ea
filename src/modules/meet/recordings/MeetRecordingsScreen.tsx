import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { GOLD } from '@/theme/palettes';

import { MeetScreen } from '../MeetScreen';
import { useMeetStore } from '../meet.store';
import { PageTitle } from '../PageTitle';
import { useFreshList } from '../useVisits';
import { NoRecordings } from './NoRecordings';
import { RecordingCard } from './RecordingCard';
import { RecordingPlayer } from './RecordingPlayer';

export function MeetRecordingsScreen() {
  const recordings = useMeetStore((s) => s.recordings);
  const error = useMeetStore((s) => s.error);
  const loaded = useFreshList(
    recordings.length > 0,
    useMeetStore((s) => s.loadRecordings),
  );
  const [film, setFilm] = useState<{ title: string; uri: string } | null>(null);

  return (
    <MeetScreen page="Recordings" error={error}>
      <PageTitle title="Recordings" count={loaded && recordings.length} one="recording" many="recordings" />
      {!loaded && !error && <ActivityIndicator color={GOLD} />}
      {loaded && recordings.length === 0 && <NoRecordings />}
      {recordings.map((recording) => (
        <RecordingCard key={recording.id} recording={recording} onPlay={setFilm} />
      ))}
      {film && <RecordingPlayer {...film} onClose={() => setFilm(null)} />}
    </MeetScreen>
  );
}
