import { useState } from 'react';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { capitalized } from '@/shared/basics/capitals';
import type { ShopOrder } from '@/shared/shop';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';

const FALLBACKS = {
  note: 'That status change is not allowed.',
  status: 'That status change is not allowed.',
  cancel: 'That status change is not allowed.',
  refund: 'This order could not be refunded.',
  redact: 'Buyer contact could not be removed.',
};

/** The news after an action whose own card is gone then, or looks as it did before. */
const DONE: Partial<Record<Deed, string>> = {
  cancel: 'The order is cancelled.',
  refund: 'The refund is on its way to the buyer.',
  redact: 'The buyer’s name and address are deleted.',
};

/** What can be done with an order. */
export type Deed = keyof typeof FALLBACKS;

/** One order, and one thing at a time that is done with it. */
export function useOrder(id: string) {
  const ask = () => apiClient.shopOrder(id);
  const { data, show, ...loaded } = useLoaded(['shop', 'order', id], ask, 'The order could not be loaded.');
  const [deed, setDeed] = useState<Deed>();
  const action = useAction(async (name: Deed, change: () => Promise<ShopOrder>) => {
    setDeed(name);
    try {
      const order = await change();
      show((last) => last && { ...last, order });
      if (name === 'status') sayAloud(capitalized(order.status));
    } catch (failure) {
      // Only the answer may have been lost, or a colleague was faster.
      await loaded.reload();
      throw new Error(getApiErrorMessage(failure, FALLBACKS[name]));
    }
  });
  return {
    ...loaded,
    order: data?.order,
    placedAt: data?.placedAt,
    act: action.run,
    isBusy: action.running,
    isDoing: (name: Deed) => action.running && deed === name,
    said: (deed && !action.running && !action.error && DONE[deed]) || null,
    errorOf: (name: Deed) => (deed === name ? action.error : null),
  };
}

export type OrderActions = Pick<ReturnType<typeof useOrder>, 'act' | 'isBusy' | 'isDoing' | 'errorOf'>;
