/*
 * Loads the store's orders and lists them as cards under a title. The orders become the items of
 * the list, and the rest of the loading state is handed over beside them. A tap passes the whole
 * order to onOpen, so nothing here depends on navigation.
 */
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { ShopOrder } from '@/shared/shop';
import { spacing } from '@/theme/tokens';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { Note } from '../kit';
import { useExponents } from '../useExponents';
import { useVisits } from '../useVisits';
import { OrderCard } from './OrderCard';

/** What buyers have ordered. */
export function Orders({ onOpen }: { onOpen: (order: ShopOrder) => void }) {
  // Asked for each order by its currency, so orders in different currencies can stand in one list.
  const exponentOf = useExponents();
  const visits = useVisits();
  const { data, ...loaded } = useLoaded(
    ['shop', 'orders'],
    () => apiClient.shopOrders(),
    'Orders could not be loaded.',
  );
  // Until there is data the items are an empty array, so only the loading state tells that apart
  // from a store without orders.
  return (
    <ListFrame
      items={data?.orders ?? []}
      topic={`${visits}`}
      loaded={loaded}
      header={
        <View style={styles.head}>
          <PageTitle
            title="Orders"
            lede="Orders are placed by buyers on your hostname. Open one to pack, ship, deliver, cancel, or refund it."
          />
        </View>
      }
      renderItem={(order) => (
        <OrderCard order={order} exponent={exponentOf(order.currency)} onPress={() => onOpen(order)} />
      )}
      empty={
        <View style={styles.empty}>
          <Note text="No orders." />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  head: { padding: spacing.lg, paddingBottom: 0 },
  empty: { padding: spacing.lg },
});
