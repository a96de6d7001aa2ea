/*
 * Shows one order under its number; keyed by id, the page starts afresh for another order.
 */
import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { OrderPage } from './OrderPage';

export const ShopOrderScreen = ({ route: { params } }: ShopScreenProps<'ShopOrder'>) => (
  <ShopScreen page={params.orderNumber || 'Order'} showBack>
    {() => <OrderPage key={params.id} id={params.id} />}
  </ShopScreen>
);
