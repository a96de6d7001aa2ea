import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { useAuthStore } from '@/session/auth.store';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';

import type { MeetRoutes, MeetScreenProps } from '../routes';
import { phaseFromJoined } from './room';

/** A person's way into a meeting: through the form and the waiting room into the call, or not at all. */
export function useMeeting({ roomIdOrCode, joined: first, micOn = true, camOn = true }: MeetRoutes['MeetRoom']) {
  const { isFocused, setParams } = useNavigation<MeetScreenProps<'MeetRoom'>['navigation']>();
  const fullName = useAuthStore((s) => s.user?.fullName ?? '');
  const [me, setMe] = useState({ name: fullName, micOn, camOn });
  const [joined, setJoined] = useState(first);
  const [fromForm, setFromForm] = useState(false);
  const [place, setPlace] = useState(() => phaseFromJoined(first));
  // Only somebody who comes from the lobby is in the call at once. A later start of the app that goes on here asks
  // first.
  useEffect(() => setParams({ joined: undefined }), [setParams]);
  const loaded = useLoaded(
    ['meet', 'room', roomIdOrCode],
    () => apiClient.getMeetRoom(roomIdOrCode),
    'Could not load meeting details.',
  );

  /** Enters the call, unless the person has gone elsewhere meanwhile: camera and microphone must not open then. */
  const enter = (next: typeof place) => void (isFocused() && setPlace(next));

  async function ask(isForm: boolean) {
    setFromForm(isForm);
    const answer = await apiClient.joinMeet({ room: roomIdOrCode, displayName: me.name.trim() || undefined });
    setJoined(answer);
    if (answer.room) loaded.show(answer.room);
    return answer;
  }
  const join = useAction(async () => {
    setPlace({ ...place, error: null });
    try {
      enter(phaseFromJoined(await ask(true)));
    } catch (failure) {
      setPlace({ phase: 'error', error: getApiErrorMessage(failure, 'Could not join.') });
    }
  }, '');
  const checkAgain = useAction(async () => {
    try {
      const answer = await ask(false);
      const next = phaseFromJoined(answer, 'Admission denied.');
      if (next.phase === 'incall') enter(next);
      if (answer.status === 'denied') setPlace(next);
    } catch (failure) {
      setPlace({ phase: 'lobby', error: getApiErrorMessage(failure, 'Still waiting…') });
    }
  }, '');

  /** Calls again after a break with a new ticket: the old one may have run out, or the meeting may be over. */
  const rejoin = async () => {
    const next = phaseFromJoined(await ask(fromForm));
    setPlace(next);
    return next.phase === 'incall';
  };

  return {
    room: loaded.data ?? joined?.room,
    showRoom: loaded.show,
    reload: loaded.reload,
    joined,
    fromForm,
    me,
    change: (part: Partial<typeof me>) => setMe((last) => ({ ...last, ...part })),
    phase: place.phase === 'loading' && !loaded.loading ? 'prejoin' : place.phase,
    error: place.error ?? (joined ? null : loaded.error),
    join,
    checkAgain,
    rejoin,
    tryAgain: () => setPlace({ ...place, phase: 'prejoin' }),
  };
}

export type Meeting = ReturnType<typeof useMeeting>;
