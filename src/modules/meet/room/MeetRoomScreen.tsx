import { CommonActions, type NavigationState } from '@react-navigation/native';
import { useEffect } from 'react';

import { Screen } from '@/ui/page/Screen';

import type { MeetRoutes, MeetScreenProps } from '../routes';
import { CallView } from './CallView';
import { JoinForm } from './JoinForm';
import { RoomBar } from './RoomBar';
import { JoinRefused, LoadingMeeting, WaitingRoom } from './roomViews';
import { useMeeting } from './useMeeting';

/** Goes past the lobby, back to where meetings begin. */
const backToHome = (state: NavigationState<MeetRoutes>) => {
  const home = state.routes.find(({ name }) => name === 'MeetHome') ?? { name: 'MeetHome' };
  return CommonActions.reset({ ...state, index: 0, routes: [home] });
};

export function MeetRoomScreen({ route, navigation }: MeetScreenProps<'MeetRoom'>) {
  const meeting = useMeeting(route.params);
  const { phase, room, joined } = meeting;
  const title = room?.title || route.params.title || 'Meeting';
  const isInCall = phase === 'incall';
  const leave = () => navigation.dispatch(backToHome);

  // Swiping back is off during a call.
  useEffect(() => navigation.setOptions({ gestureEnabled: !isInCall }), [navigation, isInCall]);

  if (isInCall && joined) return <CallView meeting={meeting} joined={joined} title={title} onLeave={leave} />;
  return (
    <Screen>
      <RoomBar title={title} exit="Back" onLeave={leave} />
      {phase === 'loading' && <LoadingMeeting />}
      {phase === 'prejoin' && <JoinForm meeting={meeting} {...route.params} onLeave={leave} />}
      {phase === 'lobby' && <WaitingRoom meeting={meeting} onLeave={leave} />}
      {phase === 'error' && <JoinRefused meeting={meeting} onLeave={leave} />}
    </Screen>
  );
}
