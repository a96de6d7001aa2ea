import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { ProductList } from './ProductList';

export const ShopProductsScreen = ({ navigation }: ShopScreenProps<'ShopProducts'>) => (
  <ShopScreen page="Products" fills>
    {(store) => (
      <ProductList store={store} onOpen={(id) => navigation.navigate('ShopProduct', id ? { id } : undefined)} />
    )}
  </ShopScreen>
);
