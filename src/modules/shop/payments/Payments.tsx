/*
 * Joins the gateway, the key form and the fees on one page. It holds which provider's form is open
 * and hands the same gateway data to both cards. Connecting keys reloads the gateway, while
 * choosing a provider puts the answer straight in its place, so the cards follow either way.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { InView } from '@/ui/page/InView';
import { PageTitle } from '@/ui/page/PageTitle';

import { Waiting } from '../Waiting';
import { CheckoutCard } from './CheckoutCard';
import { Fees } from './Fees';
import { KeysCard } from './KeysCard';
import type { Provider } from './providers';
import { useKeys } from './useKeys';

/** How the store is paid, and what the platform takes of it. */
export function Payments({ currency }: { currency: string }) {
  const [open, setOpen] = useState<Provider | null>(null);
  const gateway = useLoaded(['shop', 'gateway'], () => apiClient.shopGateway(), 'Payments could not be loaded.');
  // Loaded apart from the gateway, so the fees can show while the gateway is still awaited.
  const fees = useLoaded(['shop', 'fees'], () => apiClient.shopFeesSummary());
  const keys = useKeys(gateway.reload);
  const choose = useAction(
    async (provider: Provider) => gateway.show(await apiClient.shopChooseCheckoutProvider({ provider })),
    'The checkout provider could not be changed.',
  );
  const openKeys = (provider: Provider) => {
    // While keys are being checked the form stays put, so the answer arrives under the provider it
    // was asked for.
    if (keys.isConnecting) return;
    // A secret typed for one provider must not be sent to the other. Tapping the open provider
    // again keeps what was typed.
    if (provider !== open) keys.forgetSecret();
    setOpen(provider);
  };
  return (
    <>
      <PageTitle
        title="Payments and fees"
        lede="Buyer payments settle in your own gateway account. Quorvane never holds them."
      />
      {gateway.data ? (
        <CheckoutCard
          gateway={gateway.data}
          open={open}
          onOpen={openKeys}
          choosing={choose.runningWith?.[0]}
          onChoose={choose.run}
          error={choose.error}
          loadError={gateway.error}
        />
      ) : (
        <Waiting {...gateway} />
      )}
      {open && (
        <InView of={open}>
          <KeysCard provider={open} gateway={gateway.data} {...keys} />
        </InView>
      )}
      <Fees fees={fees.data} currency={currency} />
    </>
  );
}
