import { apiClient } from '@/api/client';
import type { ShopShell, ShopStore } from '@/shared/shop';
import { queryClient } from '@/ui/loading/queryClient';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';

/** Loads again what the screen in front shows of the store. */
export const reloadShop = () => queryClient.refetchQueries({ queryKey: ['shop'], type: 'active' });

const STORE = ['shop', 'store'] as const;

/** Shows a changed store on all screens. */
export const showStore = (store: ShopStore) =>
  void queryClient.setQueryData<ShopShell>(STORE, { store, module: 'shop' });

/** The organisation's store, or null where it has none. All screens of the module hold the same. */
export function useShopStore() {
  const { data, show: _, ...loaded } = useLoaded(STORE, () => apiClient.getShop(), 'Marketplace could not be loaded.');
  const refresh = useAction(reloadShop);
  return { ...loaded, store: data?.store, country: data?.country, refreshing: refresh.running, reload: refresh.run };
}
