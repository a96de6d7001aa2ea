/*
 * Lists the orders and opens a tapped one, passing on its id and the number for the title.
 */
import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { Orders } from './Orders';

export const ShopOrdersScreen = ({ navigation }: ShopScreenProps<'ShopOrders'>) => (
  <ShopScreen page="Orders" showBack fills>
    {() => <Orders onOpen={({ id, orderNumber }) => navigation.navigate('ShopOrder', { id, orderNumber })} />}
  </ShopScreen>
);
