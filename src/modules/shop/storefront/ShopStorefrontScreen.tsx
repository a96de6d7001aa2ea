import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { StoreDetails } from './StoreDetails';
import { Storefront } from './Storefront';

export const ShopStorefrontScreen = ({ navigation }: ShopScreenProps<'ShopStorefront'>) => (
  <ShopScreen page="Storefront" missing={(country) => <StoreDetails store={null} ownCountry={country} />}>
    {(store, moveTo) => <Storefront key={store.id} store={store} moveTo={moveTo} navigation={navigation} />}
  </ShopScreen>
);
