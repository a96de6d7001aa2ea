import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { AdminBillingScreen } from './billing/AdminBillingScreen';
import { AdminDomainsScreen } from './domains/AdminDomainsScreen';
import { AdminMailGroupsScreen } from './groups/AdminMailGroupsScreen';
import { AdminOrganizationScreen } from './organization/AdminOrganizationScreen';
import { AdminRolesScreen } from './roles/AdminRolesScreen';
import type { AdminRoutes } from './routes';
import { AdminUsersScreen } from './users/AdminUsersScreen';

const Stack = createNativeStackNavigator<AdminRoutes>();

export default function AdminNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="AdminOrganization" component={AdminOrganizationScreen} options={{ title: 'Organization' }} />
      <Stack.Screen name="AdminUsers" component={AdminUsersScreen} options={{ title: 'Users' }} />
      <Stack.Screen name="AdminMailGroups" component={AdminMailGroupsScreen} options={{ title: 'Email groups' }} />
      <Stack.Screen name="AdminRoles" component={AdminRolesScreen} options={{ title: 'Roles & Permissions' }} />
      <Stack.Screen name="AdminDomains" component={AdminDomainsScreen} options={{ title: 'Domains' }} />
      <Stack.Screen name="AdminBilling" component={AdminBillingScreen} options={{ title: 'Billing' }} />
    </Stack.Navigator>
  );
}
