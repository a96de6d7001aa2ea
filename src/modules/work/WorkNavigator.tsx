import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { AutomationListScreen } from './automation/AutomationListScreen';
import { AutomationRunsScreen } from './automation/AutomationRunsScreen';
import { AutomationTemplatesScreen } from './automation/AutomationTemplatesScreen';
import { ProjectBoardScreen } from './board/ProjectBoardScreen';
import { GoalsListScreen } from './goals/GoalsListScreen';
import { ProjectsHomeScreen } from './home/ProjectsHomeScreen';
import { MyWorkScreen } from './item/MyWorkScreen';
import { WorkItemScreen } from './item/WorkItemScreen';
import type { WorkRoutes } from './routes';
import { WorkTimelineScreen } from './timeline/WorkTimelineScreen';

const Stack = createNativeStackNavigator<WorkRoutes>();

export default function WorkNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="ProjectsHome" component={ProjectsHomeScreen} options={{ title: 'Overview' }} />
      <Stack.Screen name="ProjectBoard" component={ProjectBoardScreen} options={{ title: 'Board' }} />
      <Stack.Screen name="WorkTimeline" component={WorkTimelineScreen} options={{ title: 'Timeline' }} />
      <Stack.Screen name="WorkItem" component={WorkItemScreen} options={{ title: 'Item' }} />
      <Stack.Screen name="MyWork" component={MyWorkScreen} options={{ title: 'My Work' }} />
      <Stack.Screen name="GoalsList" component={GoalsListScreen} options={{ title: 'Goals' }} />
      <Stack.Screen name="AutomationList" component={AutomationListScreen} options={{ title: 'Flows' }} />
      <Stack.Screen name="AutomationRuns" component={AutomationRunsScreen} options={{ title: 'Runs' }} />
      <Stack.Screen name="AutomationTemplates" component={AutomationTemplatesScreen} options={{ title: 'Templates' }} />
    </Stack.Navigator>
  );
}
