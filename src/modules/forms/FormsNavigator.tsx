import { useNavigation } from '@react-navigation/native';

import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { sectionLabel } from '@/shared/modules';
import { useHoldKept } from '@/ui/forms/useKeptForm';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { FormsScreen } from './FormsScreen';
import { type FormsPath, selectForm, TITLES } from './places';
import type { FormsRoutes } from './routes';

const Stack = createNativeStackNavigator<FormsRoutes>();

export default function FormsNavigator() {
  const navigation = useNavigation();
  useHoldKept('forms', (path, id) => {
    if (id) selectForm(id); // A new form has only a name yet.
    navigation.navigate('forms', { screen: 'FormsHome', params: { path, label: TITLES[path as FormsPath] } });
  });
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen
        name="FormsHome"
        component={FormsScreen}
        options={({ route }) => ({ title: sectionLabel('forms', route.params?.path) })}
      />
    </Stack.Navigator>
  );
}
