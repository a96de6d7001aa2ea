import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { BookingsScreen } from './BookingsScreen';
import type { BookingsRoutes } from './routes';

const Stack = createNativeStackNavigator<BookingsRoutes>();

export default function BookingsNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="BookingsHome" component={BookingsScreen} options={{ title: 'Bookings' }} />
    </Stack.Navigator>
  );
}
