import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { EventEditScreen } from './edit/EventEditScreen';
import { EventDetailScreen } from './event/EventDetailScreen';
import { CalendarHomeScreen } from './home/CalendarHomeScreen';
import type { CalendarRoutes } from './routes';

const Stack = createNativeStackNavigator<CalendarRoutes>();

export default function CalendarNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="CalendarHome" component={CalendarHomeScreen} options={{ title: 'Calendar' }} />
      <Stack.Screen name="EventDetail" component={EventDetailScreen} options={{ title: 'Event' }} />
      <Stack.Screen
        name="EventEdit"
        component={EventEditScreen}
        // The screen rises like a modal. The system's own modals would also cover the drawer, which opens over it.
        options={({ route }) => ({
          title: route.params?.id ? 'Edit event' : 'New event',
          animation: 'slide_from_bottom',
          gestureEnabled: false,
        })}
      />
    </Stack.Navigator>
  );
}
