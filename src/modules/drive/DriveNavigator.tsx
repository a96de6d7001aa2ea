import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { DriveBrowserScreen } from './DriveBrowserScreen';
import { placesRouter } from './placesRouter';
import type { DriveRoutes } from './routes';

const Stack = createNativeStackNavigator<DriveRoutes>();

export default function DriveNavigator() {
  return (
    <Stack.Navigator UNSTABLE_router={placesRouter} screenOptions={{ headerShown: false }}>
      <Stack.Screen name="DriveBrowser" component={DriveBrowserScreen} options={{ title: 'Drive' }} />
    </Stack.Navigator>
  );
}
