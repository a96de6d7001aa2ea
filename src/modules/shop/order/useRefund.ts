import { useState } from 'react';

import { apiClient } from '@/api/client';
import { newId } from '@/shared/newId';
import type { ShopRefund } from '@/shared/requests';
import type { ShopOrder } from '@/shared/shop';

type Wish = Omit<ShopRefund, 'idempotencyKey'>;
type Attempt = { wish: string; idempotencyKey: string };

/**
 * Sends refunds. One that failed is tried again under its old key, since the server may have paid it back and only the
 * answer was lost. A different one gets a key of its own, but not before it is known what became of the first.
 */
export function useRefund(order: ShopOrder) {
  const { id } = order;
  const [failed, setFailed] = useState<Attempt>();
  return async (request: Wish): Promise<ShopOrder> => {
    const wish = JSON.stringify(request);
    if (failed && failed.wish !== wish) {
      const now = await apiClient.shopOrder(id);
      if (JSON.stringify(now.order) !== JSON.stringify(order))
        throw new Error('This order has changed meanwhile. See what is left before you refund more.');
    }
    const attempt = failed?.wish === wish ? failed : { wish, idempotencyKey: newId() };
    setFailed(attempt);
    const answer = await apiClient.shopRefundOrder(id, { ...request, idempotencyKey: attempt.idempotencyKey });
    setFailed(undefined);
    return answer.order;
  };
}
