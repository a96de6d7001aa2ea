import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { AudienceDetailScreen } from './audiences/AudienceDetailScreen';
import { AudienceListScreen } from './audiences/AudienceListScreen';
import { CampaignEditScreen } from './editor/CampaignEditScreen';
import { AutomationEditScreen } from './flows/AutomationEditScreen';
import { FlowsScreen } from './flows/FlowsScreen';
import { FormEditScreen } from './flows/FormEditScreen';
import { CampaignListScreen } from './list/CampaignListScreen';
import type { CampaignsRoutes } from './routes';
import { CampaignReportsScreen } from './settings/CampaignReportsScreen';
import { CampaignSettingsScreen } from './settings/CampaignSettingsScreen';

const Stack = createNativeStackNavigator<CampaignsRoutes>();

export default function CampaignsNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="CampaignList" component={CampaignListScreen} options={{ title: 'Campaigns' }} />
      <Stack.Screen name="CampaignEdit" component={CampaignEditScreen} options={{ title: 'Campaign' }} />
      <Stack.Screen name="AudienceList" component={AudienceListScreen} options={{ title: 'Audiences' }} />
      <Stack.Screen name="AudienceDetail" component={AudienceDetailScreen} options={{ title: 'Audience' }} />
      <Stack.Screen name="AutomationList" component={FlowsScreen} options={{ title: 'Flows and forms' }} />
      <Stack.Screen name="AutomationEdit" component={AutomationEditScreen} options={{ title: 'Automation' }} />
      <Stack.Screen name="FormList" component={FlowsScreen} options={{ title: 'Flows and forms' }} />
      <Stack.Screen name="FormEdit" component={FormEditScreen} options={{ title: 'Form' }} />
      <Stack.Screen name="CampaignReports" component={CampaignReportsScreen} options={{ title: 'Reports' }} />
      <Stack.Screen name="CampaignSettings" component={CampaignSettingsScreen} options={{ title: 'Settings' }} />
    </Stack.Navigator>
  );
}
