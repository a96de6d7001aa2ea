import { ShopScreen } from '../ShopScreen';
import { Settings } from './Settings';

export const ShopSettingsScreen = () => (
  <ShopScreen page="Store settings">{(store) => <Settings key={store.id} currency={store.currency} />}</ShopScreen>
);
