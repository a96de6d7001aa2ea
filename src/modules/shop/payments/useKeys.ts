/*
 * Holds the typed keys and the last result, and runs the request that connects a provider. After
 * an answer the secret is wiped and the gateway is read again.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { PutShopGateway } from '@/shared/requests';
import type { ShopGatewayConnectResult } from '@/shared/shop';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { type Keys, NO_KEYS, type Provider } from './providers';

type Result = ShopGatewayConnectResult & { provider: Provider };

/** The keys that are being typed, and what a provider has said of the last ones. Both go with the screen. */
export function useKeys(reload: () => Promise<unknown>) {
  const [keys, setKeys] = useState(NO_KEYS);
  const [result, setResult] = useState<Result>();
  const change = (typed: Partial<Keys>) => setKeys((before) => ({ ...before, ...typed }));
  const forgetSecret = () => change({ keySecret: '' });
  const connect = useAction(async (request: PutShopGateway) => {
    // The old answer goes first, or it would stay on show beside a new attempt that fails.
    setResult(undefined);
    setResult({ ...(await apiClient.shopConnectGateway(request)), provider: request.provider });
    // Reached only when an answer came, so after a failed request the secret is still there to
    // send again.
    forgetSecret();
    await reload();
  }, 'The gateway could not be connected.');
  useUnsaved({ isChanged: keys.keySecret !== '', isSaving: connect.running });
  return {
    keys,
    change,
    forgetSecret,
    result,
    connect: connect.run,
    isConnecting: connect.running,
    error: connect.error,
  };
}
