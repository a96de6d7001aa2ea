import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { ShopOrder } from '@/shared/shop';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { Panel } from '@/ui/Panel';

import { TextField } from '../kit';
import type { OrderActions } from './useOrder';

/** Calls off an order that nobody has paid for. Its number has to be typed, so that no slip of the thumb does it. */
export function Cancellation({ order, act, isBusy, isDoing, errorOf }: OrderActions & { order: ShopOrder }) {
  const { id, orderNumber } = order;
  const [typed, setTyped] = useState('');
  const cancel = () => act('cancel', async () => (await apiClient.shopPatchOrder(id, { status: 'cancelled' })).order);
  return (
    <Panel>
      <TextField
        label="Type the order number to cancel"
        autoCapitalize="characters"
        value={typed}
        onChangeText={setTyped}
      />
      <GoldButton
        title="Cancel order"
        busy={isDoing('cancel') && 'Cancelling…'}
        disabled={isBusy || typed.trim() !== orderNumber}
        onPress={cancel}
      />
      <ErrorLine text={errorOf('cancel')} />
    </Panel>
  );
}
