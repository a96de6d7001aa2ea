import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { sectionLabel } from '@/shared/modules';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { NotesScreen } from './NotesScreen';
import type { NotesRoutes } from './routes';

const Stack = createNativeStackNavigator<NotesRoutes>();

export default function NotesNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen
        name="NotesHome"
        component={NotesScreen}
        options={({ route }) => ({ title: route.params?.noteId ? 'Note' : sectionLabel('notes', route.params?.path) })}
      />
    </Stack.Navigator>
  );
}
