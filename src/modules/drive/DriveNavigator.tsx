import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { NotBuiltScreen } from '@/ui/NotBuiltScreen';

import type { DriveRoutes } from './routes';

const Stack = createNativeStackNavigator<DriveRoutes>();

const NotBuilt = () => <NotBuiltScreen module="Drive" />;

export default function DriveNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="DriveBrowser" component={NotBuilt} options={{ title: 'Drive' }} />
    </Stack.Navigator>
  );
}
