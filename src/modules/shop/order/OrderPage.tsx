import { ErrorLine } from '@/ui/ErrorLine';
import { SaidLine } from '@/ui/SaidLine';

import { useExponents } from '../useExponents';
import { Waiting } from '../Waiting';
import { BuyerRemoval } from './BuyerRemoval';
import { Cancellation } from './Cancellation';
import { Fulfilment } from './Fulfilment';
import { OrderFacts } from './OrderFacts';
import { Refund } from './Refund';
import { isRefundable } from './steps';
import { useOrder } from './useOrder';

/** An order, and what can be done with it now. */
export function OrderPage({ id }: { id: string }) {
  const exponentOf = useExponents();
  const { order, placedAt, ...actions } = useOrder(id);
  if (!order) return <Waiting {...actions} />;
  const step = { order, ...actions };
  return (
    <>
      <ErrorLine text={actions.error} />
      <OrderFacts order={order} placedAt={placedAt} exponent={exponentOf(order.currency)} />
      <Fulfilment {...step} />
      {order.status === 'placed' && <Cancellation {...step} />}
      {isRefundable(order) && <Refund {...step} />}
      <SaidLine text={actions.said} />
      {order.buyer && <BuyerRemoval {...step} />}
    </>
  );
}
