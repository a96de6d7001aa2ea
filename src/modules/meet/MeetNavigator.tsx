import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { MeetHomeScreen } from './home/MeetHomeScreen';
import { MeetLobbyScreen } from './lobby/MeetLobbyScreen';
import { MeetRecordingsScreen } from './recordings/MeetRecordingsScreen';
import { MeetRoomScreen } from './room/MeetRoomScreen';
import type { MeetRoutes } from './routes';
import { MeetScheduleScreen } from './schedule/MeetScheduleScreen';
import { MeetScheduledScreen } from './scheduled/MeetScheduledScreen';

const Stack = createNativeStackNavigator<MeetRoutes>();

export default function MeetNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="MeetHome" component={MeetHomeScreen} options={{ title: 'Meet' }} />
      <Stack.Screen name="MeetScheduled" component={MeetScheduledScreen} options={{ title: 'Scheduled' }} />
      <Stack.Screen name="MeetRecordings" component={MeetRecordingsScreen} options={{ title: 'Recordings' }} />
      <Stack.Screen
        name="MeetSchedule"
        component={MeetScheduleScreen}
        options={{
          title: 'Schedule meeting',
          presentation: 'transparentModal',
          animation: 'fade',
          contentStyle: { backgroundColor: 'transparent' },
        }}
      />
      <Stack.Screen name="MeetLobby" component={MeetLobbyScreen} options={{ title: 'Lobby' }} />
      <Stack.Screen name="MeetRoom" component={MeetRoomScreen} options={{ title: 'Meeting', gestureEnabled: false }} />
    </Stack.Navigator>
  );
}
