import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { ShopOrder } from '@/shared/shop';
import { ErrorLine } from '@/ui/ErrorLine';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';

import { TextField } from '../kit';
import type { OrderActions } from './useOrder';

/** Forgets who the buyer was, for good. */
export function BuyerRemoval({ order, act, isBusy, isDoing, errorOf }: OrderActions & { order: ShopOrder }) {
  const [typed, setTyped] = useState('');
  const remove = () =>
    act('redact', async () => {
      await apiClient.shopRedactBuyer(order.id);
      return { ...order, buyer: null };
    });
  return (
    <Panel>
      <TextField
        label={'Type "remove" to delete buyer contact'}
        autoCapitalize="none"
        value={typed}
        onChangeText={setTyped}
      />
      <OutlineButton
        danger
        title="Remove buyer contact"
        busy={isDoing('redact') && 'Removing…'}
        disabled={isBusy || typed.trim().toLowerCase() !== 'remove'}
        onPress={remove}
      />
      <ErrorLine text={errorOf('redact')} />
    </Panel>
  );
}
