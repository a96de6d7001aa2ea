import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { AskScreen } from './AskScreen';
import { ChangelogScreen } from './changelog/ChangelogScreen';
import { ExplorerScreen } from './ExplorerScreen';
import { GuideScreen } from './guide/GuideScreen';
import { HubsScreen } from './hubs/HubsScreen';
import { InsightsScreen } from './InsightsScreen';
import { ImportScreen } from './import/ImportScreen';
import { PagesScreen } from './PagesScreen';
import { PageEditorScreen } from './page/PageEditorScreen';
import { ReferenceScreen } from './ReferenceScreen';
import { ReviewsScreen } from './reviews/ReviewsScreen';
import type { PortalRoutes } from './routes';
import { SdksScreen } from './SdksScreen';
import { SettingsScreen } from './settings/SettingsScreen';

const Stack = createNativeStackNavigator<PortalRoutes>();

const GuideRoute = () => <GuideScreen />;
const ReaderScreen = () => <GuideScreen reader />;

export default function PortalNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="PortalHubs" component={HubsScreen} options={{ title: 'Portals' }} />
      <Stack.Screen name="PortalPages" component={PagesScreen} options={{ title: 'Pages' }} />
      <Stack.Screen name="PortalPage" component={PageEditorScreen} options={{ title: 'Page' }} />
      <Stack.Screen name="PortalReference" component={ReferenceScreen} options={{ title: 'API reference' }} />
      <Stack.Screen name="PortalSdks" component={SdksScreen} options={{ title: 'SDKs' }} />
      <Stack.Screen name="PortalChangelog" component={ChangelogScreen} options={{ title: 'Changelog' }} />
      <Stack.Screen name="PortalInsights" component={InsightsScreen} options={{ title: 'Insights' }} />
      <Stack.Screen name="PortalAsk" component={AskScreen} options={{ title: 'Ask' }} />
      <Stack.Screen name="PortalReviews" component={ReviewsScreen} options={{ title: 'Reviews' }} />
      <Stack.Screen name="PortalExplorer" component={ExplorerScreen} options={{ title: 'Reference' }} />
      <Stack.Screen name="PortalGuide" component={GuideRoute} options={{ title: 'Guide' }} />
      <Stack.Screen name="PortalReader" component={ReaderScreen} options={{ title: 'Phone reader' }} />
      <Stack.Screen name="PortalSettings" component={SettingsScreen} options={{ title: 'Settings' }} />
      <Stack.Screen name="PortalImport" component={ImportScreen} options={{ title: 'Import' }} />
    </Stack.Navigator>
  );
}
