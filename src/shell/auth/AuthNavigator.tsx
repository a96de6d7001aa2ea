import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { screenLayout } from '@/ui/ways/useModuleStack';

import { ForgotPasswordScreen } from './ForgotPasswordScreen';
import { LoginScreen } from './LoginScreen';
import { ResetPasswordScreen } from './ResetPasswordScreen';
import type { AuthRoutes } from './routes';

const Stack = createNativeStackNavigator<AuthRoutes>();

/** What people see before they are signed in. */
export default function AuthNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }} screenLayout={screenLayout}>
      <Stack.Screen name="Login" component={LoginScreen} options={{ title: 'Sign in' }} />
      <Stack.Screen name="ForgotPassword" component={ForgotPasswordScreen} options={{ title: 'Forgot password' }} />
      <Stack.Screen name="ResetPassword" component={ResetPasswordScreen} options={{ title: 'New password' }} />
    </Stack.Navigator>
  );
}
