import { useRoute } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { NotBuiltScreen } from '@/ui/NotBuiltScreen';

import { menus } from './menus';
import { modules } from './modules';

const Stack = createNativeStackNavigator();

/** A module of which only the menu stands. */
export default function NotBuiltNavigator() {
  const name = useRoute().name as keyof typeof modules;
  const { title } = modules[name];
  const screens = new Set(Object.values(menus[name].entries).flatMap(({ opens, leadsTo = [] }) => [opens, ...leadsTo]));
  return (
    <Stack.Navigator screenOptions={{ headerShown: false, title }}>
      {[...screens].map((screen) => (
        <Stack.Screen key={screen} name={screen}>
          {() => <NotBuiltScreen module={title} />}
        </Stack.Screen>
      ))}
    </Stack.Navigator>
  );
}
