import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { DealScreen } from './deal/DealScreen';
import { ForecastScreen } from './forecast/ForecastScreen';
import { ImportScreen } from './import/ImportScreen';
import { LeadsScreen } from './leads/LeadsScreen';
import { PeopleScreen } from './people/PeopleScreen';
import { PipelineScreen } from './pipeline/PipelineScreen';
import type { CrmRoutes } from './routes';

const Stack = createNativeStackNavigator<CrmRoutes>();

export default function CrmNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="CrmPipeline" component={PipelineScreen} options={{ title: 'Pipeline' }} />
      <Stack.Screen name="CrmDeal" component={DealScreen} options={{ title: 'Deal' }} />
      <Stack.Screen name="CrmPeople" component={PeopleScreen} options={{ title: 'Contacts & accounts' }} />
      <Stack.Screen name="CrmForecast" component={ForecastScreen} options={{ title: 'Forecast' }} />
      <Stack.Screen name="CrmLeads" component={LeadsScreen} options={{ title: 'Leads' }} />
      <Stack.Screen name="CrmImport" component={ImportScreen} options={{ title: 'Import' }} />
    </Stack.Navigator>
  );
}
