import { useState } from 'react';

import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { newId } from '@/shared/basics/newId';
import type { ShopRefund } from '@/shared/requests';
import { refundedOf, type ShopOrder } from '@/shared/shop';

type Wish = Omit<ShopRefund, 'idempotencyKey'>;
type Attempt = { wish: string; idempotencyKey: string };

/**
 * Sends refunds. One that failed is tried again under its old idempotency key, since the server may have paid it back
 * and only the answer was lost. A different one gets a key of its own, and is refused if the first has arrived after
 * all.
 */
export function useRefund({ id, lines, status }: ShopOrder) {
  const [failed, setFailed] = useState<Attempt>();
  return async (request: Wish): Promise<ShopOrder> => {
    const wish = JSON.stringify(request);
    const attempt = failed?.wish === wish ? failed : { wish, idempotencyKey: newId() };
    setFailed(attempt);
    const refund = { ...request, idempotencyKey: attempt.idempotencyKey };
    const answer = await apiClient.shopRefundOrder(id, goingOnFrom({ refunded: refundedOf(lines), status }, refund));
    setFailed(undefined);
    return answer.order;
  };
}
