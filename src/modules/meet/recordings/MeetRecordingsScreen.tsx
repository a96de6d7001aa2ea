import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { GOLD } from '@/theme/palettes';
import { rowsOf } from '@/ui/page/Page';

import { MeetScreen } from '../MeetScreen';
import { useMeetStore } from '../meet.store';
import { PageTitle } from '../PageTitle';
import { useFresh } from '../useFresh';
import { NoRecordings } from './NoRecordings';
import { RecordingCard } from './RecordingCard';
import { RecordingPlayer } from './RecordingPlayer';

export function MeetRecordingsScreen() {
  const recordings = useMeetStore((s) => s.recordings);
  const { loaded, waiting, frame } = useFresh(
    recordings.length > 0,
    useMeetStore((s) => s.loadRecordings),
  );
  const [film, setFilm] = useState<{ title: string; uri: string } | null>(null);

  return (
    <MeetScreen
      page="Recordings"
      {...frame}
      rows={rowsOf(recordings, (recording) => <RecordingCard recording={recording} onPlay={setFilm} />)}
    >
      <PageTitle title="Recordings" count={loaded && recordings.length} one="recording" many="recordings" />
      {waiting && <ActivityIndicator color={GOLD} />}
      {loaded && recordings.length === 0 && <NoRecordings />}
      {film && <RecordingPlayer {...film} onClose={() => setFilm(null)} />}
    </MeetScreen>
  );
}
