import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import type { WikiRoutes } from './routes';
import { WikiAskScreen } from './WikiAskScreen';
import { WikiHomeScreen } from './WikiHomeScreen';
import { WikiImportScreen } from './WikiImportScreen';
import { WikiInsightsScreen } from './WikiInsightsScreen';
import { WikiPageScreen } from './WikiPageScreen';
import { WikiReviewsScreen } from './WikiReviewsScreen';
import { WikiSettingsScreen } from './WikiSettingsScreen';
import { WikiSpaceScreen } from './WikiSpaceScreen';

const Stack = createNativeStackNavigator<WikiRoutes>();

export default function WikiNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="WikiHome" component={WikiHomeScreen} options={{ title: 'Wiki' }} />
      <Stack.Screen name="WikiReviews" component={WikiReviewsScreen} options={{ title: 'Drafts & reviews' }} />
      <Stack.Screen name="WikiInsights" component={WikiInsightsScreen} options={{ title: 'Insights' }} />
      <Stack.Screen name="WikiImport" component={WikiImportScreen} options={{ title: 'Import' }} />
      <Stack.Screen name="WikiSettings" component={WikiSettingsScreen} options={{ title: 'Space settings' }} />
      <Stack.Screen name="WikiAsk" component={WikiAskScreen} options={{ title: 'Ask the wiki' }} />
      <Stack.Screen
        name="WikiSpace"
        component={WikiSpaceScreen}
        options={({ route }) => ({ title: route.params.title ?? 'Space' })}
      />
      <Stack.Screen name="WikiPage" component={WikiPageScreen} options={{ title: 'Page' }} />
    </Stack.Navigator>
  );
}
