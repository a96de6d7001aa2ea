import { useState } from 'react';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { fetchFile } from '@/session/files';
import type { MeetRecording } from '@/shared/meet';

/** Brings recordings to this device and plays them. A second one may be asked for while the first is on its way. */
export function usePlayer() {
  const [fetchingId, setFetchingId] = useState<string | null>(null);
  const [film, setFilm] = useState<{ title: string; uri: string } | null>(null);
  const [error, setError] = useState<string | null>(null);

  const play = async ({ id, status, roomTitle }: MeetRecording) => {
    if (status !== 'completed') return setError('This recording is not ready to play yet.');
    setError(null);
    setFetchingId(id);
    try {
      const { uri } = await fetchFile(apiClient.meetRecordingContentUrl(id), `meet-rec-${id}.mp4`);
      setFilm({ title: roomTitle || 'Recording', uri });
    } catch (failure) {
      setError(getApiErrorMessage(failure, 'Could not play recording.'));
    }
    setFetchingId(null);
  };

  return { fetchingId, film, error, play, close: () => setFilm(null) };
}
