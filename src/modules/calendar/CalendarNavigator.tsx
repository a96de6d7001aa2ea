import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { NotBuiltScreen } from '@/ui/NotBuiltScreen';

import type { CalendarRoutes } from './routes';

const Stack = createNativeStackNavigator<CalendarRoutes>();

const NotBuilt = () => <NotBuiltScreen module="Calendar" />;

export default function CalendarNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="CalendarHome" component={NotBuilt} options={{ title: 'Calendar' }} />
      <Stack.Screen name="EventDetail" component={NotBuilt} options={{ title: 'Event' }} />
      <Stack.Screen name="EventEdit" component={NotBuilt} options={{ title: 'New event', presentation: 'modal' }} />
    </Stack.Navigator>
  );
}
