import { createNativeStackNavigator } from '@/platform/stackNavigator';
import { useModuleStack } from '@/ui/useModuleStack';

import { BookingsScreen } from './BookingsScreen';
import type { BookingsRoutes } from './routes';

const Stack = createNativeStackNavigator<BookingsRoutes>();

export default function BookingsNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="BookingsHome" component={BookingsScreen} options={{ title: 'Bookings' }} />
    </Stack.Navigator>
  );
}
