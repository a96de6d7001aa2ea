import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { ShopOrderScreen } from './order/ShopOrderScreen';
import { ShopOrdersScreen } from './orders/ShopOrdersScreen';
import { ShopPaymentsScreen } from './payments/ShopPaymentsScreen';
import { ShopProductScreen } from './product/ShopProductScreen';
import { ShopProductsScreen } from './products/ShopProductsScreen';
import type { ShopRoutes } from './routes';
import { ShopSettingsScreen } from './settings/ShopSettingsScreen';
import { ShopStorefrontScreen } from './storefront/ShopStorefrontScreen';

const Stack = createNativeStackNavigator<ShopRoutes>();

export default function ShopNavigator() {
  return (
    <Stack.Navigator {...useModuleStack()} initialRouteName="ShopStorefront">
      <Stack.Screen name="ShopStorefront" component={ShopStorefrontScreen} options={{ title: 'Storefront' }} />
      <Stack.Screen name="ShopProducts" component={ShopProductsScreen} options={{ title: 'Products' }} />
      <Stack.Screen name="ShopProduct" component={ShopProductScreen} options={{ title: 'Product' }} />
      <Stack.Screen name="ShopPayments" component={ShopPaymentsScreen} options={{ title: 'Payments' }} />
      <Stack.Screen name="ShopSettings" component={ShopSettingsScreen} options={{ title: 'Settings' }} />
      <Stack.Screen name="ShopOrders" component={ShopOrdersScreen} options={{ title: 'Orders' }} />
      <Stack.Screen name="ShopOrder" component={ShopOrderScreen} options={{ title: 'Order' }} />
    </Stack.Navigator>
  );
}
