/*
 * Registers the help desk's screens on one native stack and pairs each route name with its
 * component and title. SupportRoutes types the names, so a screen registered under an unknown name
 * does not compile. Settings shared by the screens are spread in from useModuleStack, and a
 * screen's own options come on top of them. SupportList stands first, so the stack opens on it
 * unless the spread settings name another initial route.
 */
import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { SupportAutomationsScreen } from './automations/SupportAutomationsScreen';
import { SupportKbEditScreen } from './knowledge/SupportKbEditScreen';
import { SupportKbScreen } from './knowledge/SupportKbScreen';
import { SupportMacrosScreen } from './macros/SupportMacrosScreen';
import { SupportListScreen } from './queue/SupportListScreen';
import { SupportReportsScreen } from './reports/SupportReportsScreen';
import type { SupportRoutes } from './routes';
import { SupportComposeScreen } from './SupportComposeScreen';
import { SupportDetailScreen } from './ticket/SupportDetailScreen';
import { useHoldDrafts } from './ticket/useHoldDrafts';

/**
 * Made once at module level: a stack created during a render would be a new component type each
 * time and would remount its screens.
 */
const Stack = createNativeStackNavigator<SupportRoutes>();

export default function SupportNavigator() {
  // Called in the navigator and not in a ticket screen, so the hook stays mounted while tickets
  // are opened and closed.
  useHoldDrafts();
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="SupportList" component={SupportListScreen} options={{ title: 'Help Desk' }} />
      <Stack.Screen name="SupportDetail" component={SupportDetailScreen} options={{ title: 'Ticket' }} />
      <Stack.Screen
        name="SupportCompose"
        component={SupportComposeScreen}
        // Swiping back is off, since a finger that slips must not throw away what was typed.
        options={{ title: 'New ticket', animation: 'slide_from_bottom', gestureEnabled: false }}
      />
      <Stack.Screen name="SupportKb" component={SupportKbScreen} options={{ title: 'Knowledge Base' }} />
      <Stack.Screen name="SupportKbEdit" component={SupportKbEditScreen} options={{ title: 'Article' }} />
      <Stack.Screen name="SupportMacros" component={SupportMacrosScreen} options={{ title: 'Macros' }} />
      <Stack.Screen name="SupportAutomations" component={SupportAutomationsScreen} options={{ title: 'Automations' }} />
      <Stack.Screen name="SupportReports" component={SupportReportsScreen} options={{ title: 'Reports' }} />
    </Stack.Navigator>
  );
}
