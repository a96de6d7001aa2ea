import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { RelayActivityScreen } from './RelayActivityScreen';
import { RelayDomainsScreen } from './RelayDomainsScreen';
import { RelayHomeScreen } from './RelayHomeScreen';
import { RelayKeysScreen } from './RelayKeysScreen';
import { RelaySettingsScreen } from './RelaySettingsScreen';
import { RelaySuppressionsScreen } from './RelaySuppressionsScreen';
import { RelayTemplateEditScreen } from './RelayTemplateEditScreen';
import { RelayTemplateListScreen } from './RelayTemplateListScreen';
import { RelayWebhooksScreen } from './RelayWebhooksScreen';
import type { RelayRoutes } from './routes';

const Stack = createNativeStackNavigator<RelayRoutes>();

export default function RelayNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="RelayHome" component={RelayHomeScreen} options={{ title: 'Relay' }} />
      <Stack.Screen name="RelayActivity" component={RelayActivityScreen} options={{ title: 'Activity' }} />
      <Stack.Screen name="RelayTemplates" component={RelayTemplateListScreen} options={{ title: 'Templates' }} />
      <Stack.Screen name="RelayTemplateEdit" component={RelayTemplateEditScreen} options={{ title: 'Template' }} />
      <Stack.Screen name="RelayDomains" component={RelayDomainsScreen} options={{ title: 'Domains' }} />
      <Stack.Screen name="RelayKeys" component={RelayKeysScreen} options={{ title: 'Keys' }} />
      <Stack.Screen name="RelayWebhooks" component={RelayWebhooksScreen} options={{ title: 'Webhooks' }} />
      <Stack.Screen name="RelaySuppressions" component={RelaySuppressionsScreen} options={{ title: 'Suppressions' }} />
      <Stack.Screen name="RelaySettings" component={RelaySettingsScreen} options={{ title: 'Settings' }} />
    </Stack.Navigator>
  );
}
