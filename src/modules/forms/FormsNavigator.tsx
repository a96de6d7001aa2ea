import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useHoldKept } from '@/ui/useKeptForm';

import { FormsScreen } from './FormsScreen';
import type { FormsRoutes } from './routes';

const Stack = createNativeStackNavigator<FormsRoutes>();

export default function FormsNavigator() {
  useHoldKept('forms');
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="FormsHome" component={FormsScreen} options={{ title: 'Forms' }} />
    </Stack.Navigator>
  );
}
