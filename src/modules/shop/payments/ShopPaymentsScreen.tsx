/*
 * Hands the store's currency from the shop screen to the payments page.
 */
import { ShopScreen } from '../ShopScreen';
import { Payments } from './Payments';

export const ShopPaymentsScreen = () => (
  <ShopScreen page="Payments and fees">{(store) => <Payments currency={store.currency} />}</ShopScreen>
);
