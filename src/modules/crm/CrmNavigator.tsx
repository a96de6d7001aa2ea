import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { PipelineScreen } from './pipeline/PipelineScreen';
import type { CrmRoutes } from './routes';

const Stack = createNativeStackNavigator<CrmRoutes>();

export default function CrmNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="CrmPipeline" component={PipelineScreen} options={{ title: 'Pipeline' }} />
    </Stack.Navigator>
  );
}
