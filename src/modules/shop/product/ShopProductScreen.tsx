import { apiClient } from '@/api/client';
import type { ShopStore } from '@/shared/shop';
import { useLoaded } from '@/ui/loading/useLoaded';

import type { ShopScreenProps } from '../routes';
import { ShopScreen } from '../ShopScreen';
import { useExponents } from '../useExponents';
import { Waiting } from '../Waiting';
import { ProductForm } from './ProductForm';

export const ShopProductScreen = ({ route }: ShopScreenProps<'ShopProduct'>) => {
  const id = route.params?.id;
  return (
    <ShopScreen page={id ? 'Edit product' : 'Add product'} showBack>
      {(store) => (id ? <StoredProduct key={id} id={id} store={store} /> : <NewProduct store={store} />)}
    </ShopScreen>
  );
};

const NewProduct = ({ store: { currency } }: { store: ShopStore }) => (
  <ProductForm currency={currency} exponent={useExponents()(currency)} />
);

function StoredProduct({ id, store: { currency } }: { id: string; store: ShopStore }) {
  const exponent = useExponents()(currency);
  const ask = () => apiClient.shopGetProduct(id);
  const { data, show, ...loaded } = useLoaded(['shop', 'product', id], ask, 'The product could not be loaded.', {
    anew: true,
  });
  return data ? (
    <ProductForm product={data} currency={currency} exponent={exponent} error={loaded.error} onChange={show} />
  ) : (
    <Waiting {...loaded} />
  );
}
