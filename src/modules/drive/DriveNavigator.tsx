import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { DriveBrowserScreen } from './DriveBrowserScreen';
import { placesRouter } from './placesRouter';
import type { DriveRoutes } from './routes';

const Stack = createNativeStackNavigator<DriveRoutes>();

export default function DriveNavigator() {
  const { UNSTABLE_router: staying, ...stack } = useModuleStack();
  return (
    <Stack.Navigator {...stack} UNSTABLE_router={(original) => staying(placesRouter(original))}>
      <Stack.Screen name="DriveBrowser" component={DriveBrowserScreen} options={{ title: 'Drive' }} />
    </Stack.Navigator>
  );
}
