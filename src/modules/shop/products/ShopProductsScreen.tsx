import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { Catalogue } from './Catalogue';

export const ShopProductsScreen = ({ navigation }: ShopScreenProps<'ShopProducts'>) => (
  <ShopScreen page="Products" fills>
    {(store) => (
      <Catalogue store={store} onOpen={(id) => navigation.navigate('ShopProduct', id ? { id } : undefined)} />
    )}
  </ShopScreen>
);
