import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { sectionLabel } from '@/shared/modules';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { BookingsScreen } from './BookingsScreen';
import type { BookingsRoutes } from './routes';

const Stack = createNativeStackNavigator<BookingsRoutes>();

export default function BookingsNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen
        name="BookingsHome"
        component={BookingsScreen}
        options={({ route }) => ({ title: sectionLabel('bookings', route.params?.path) })}
      />
    </Stack.Navigator>
  );
}
