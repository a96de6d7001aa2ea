import { apiClient } from '@/api/client';
import { fetchFile } from '@/session/files';
import type { MeetRecording } from '@/shared/meet';
import { queryClient } from '@/ui/loading/queryClient';

import { useMeetStore } from '../meet.store';

/** Whether a recording can be played by now. The list may be older than that. */
async function isReady({ id, status }: MeetRecording) {
  if (status === 'completed') return true;
  await useMeetStore.getState().loadRecordings();
  return useMeetStore.getState().recordings.some((one) => one.id === id && one.status === 'completed');
}

/** Downloads a recording, which stays on this device for the next time. Gives its address there. */
export async function fetchFilm(recording: MeetRecording): Promise<string> {
  if (!(await isReady(recording))) throw new Error('This recording is not ready to play yet.');
  const { id, mime } = recording;
  // Players choose the format by a film's name.
  const name = `meet-rec-${id}.${mime === 'video/webm' ? 'webm' : 'mp4'}`;
  const { uri } = await queryClient.fetchQuery({
    queryKey: ['meet-film', id],
    queryFn: () => fetchFile(apiClient.meetRecordingContentUrl(id), name),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  });
  return uri;
}
