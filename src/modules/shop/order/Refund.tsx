import { useState } from 'react';

import type { ShopOrder } from '@/shared/shop';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { CardTitle, TextField } from '../kit';
import { canRefund, leftOf, refundOf } from './steps';
import type { OrderActions } from './useOrder';
import { useRefund } from './useRefund';

/** Gives money back: for some units of a line, for the shipping, or for both. */
export function Refund({ order, act, isBusy, isDoing, errorOf }: OrderActions & { order: ShopOrder }) {
  const [quantities, setQuantities] = useState<Record<string, string>>({});
  const [refundShipping, setRefundShipping] = useState(false);
  const [restock, setRestock] = useState(false);
  const sendRefund = useRefund(order);
  const wish = { quantities, refundShipping, restock };
  const refund = () =>
    act('refund', async () => {
      const changed = await sendRefund(refundOf(wish, order));
      setQuantities({});
      setRefundShipping(false);
      return changed;
    });
  return (
    <Panel>
      <CardTitle text="Refund" />
      {order.lines
        .filter((line) => leftOf(line) > 0)
        .map((line) => (
          <TextField
            key={line.variantId}
            label={`${line.sku} · ${leftOf(line)} left`}
            placeholder="0"
            keyboardType="number-pad"
            value={quantities[line.variantId] ?? ''}
            onChangeText={(text) => setQuantities((before) => ({ ...before, [line.variantId]: text }))}
          />
        ))}
      <SideBySide>
        <Chip label="Refund shipping" selected={refundShipping} onPress={() => setRefundShipping(!refundShipping)} />
        <Chip label="Restock" selected={restock} onPress={() => setRestock(!restock)} />
      </SideBySide>
      <OutlineButton
        title="Refund"
        busy={isDoing('refund') && 'Refunding…'}
        disabled={isBusy || !canRefund(wish, order)}
        onPress={refund}
      />
      <ErrorLine text={errorOf('refund')} />
    </Panel>
  );
}
