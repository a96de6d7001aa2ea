import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { NotBuiltScreen } from '@/ui/NotBuiltScreen';

import type { MeetRoutes } from './routes';

const Stack = createNativeStackNavigator<MeetRoutes>();

const NotBuilt = () => <NotBuiltScreen module="Meet" />;

export default function MeetNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="MeetHome" component={NotBuilt} options={{ title: 'Meet' }} />
      <Stack.Screen name="MeetScheduled" component={NotBuilt} options={{ title: 'Scheduled' }} />
      <Stack.Screen name="MeetRecordings" component={NotBuilt} options={{ title: 'Recordings' }} />
      <Stack.Screen
        name="MeetSchedule"
        component={NotBuilt}
        options={{ title: 'Schedule meeting', presentation: 'transparentModal' }}
      />
      <Stack.Screen name="MeetLobby" component={NotBuilt} options={{ title: 'Lobby' }} />
      <Stack.Screen name="MeetRoom" component={NotBuilt} options={{ title: 'Meeting' }} />
    </Stack.Navigator>
  );
}
