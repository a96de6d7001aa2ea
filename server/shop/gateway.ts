import type { output } from 'zod';

import type { putShopGatewaySchema, ShopCheckoutProvider, ShopGateway, ShopGatewayConnectResult } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { changeSettings, hostnameOf, storeOf } from './store';

type Provider = ShopCheckoutProvider['provider'];
type Keys = output<typeof putShopGatewaySchema>;
/** The keys of a provider. Nothing here talks to one, so of a secret only the digest is kept: it can never be read again. */
type Connection = { id: Provider; keyId: string; secret: string; mode?: string; webhookId?: string };

const NAMES: Record<Provider, string> = { razorpay: 'Razorpay', paypal: 'PayPal' };

const connections = (org: Org) => org.records<Connection>('shop-gateway');

/** Whether the provider knows these keys. None can be asked from here: it would know those whose ID begins with "demo". */
const knows = ({ keyId }: Keys) => /^demo/i.test(keyId);

export function showGateway(org: Org): ShopGateway {
  const store = storeOf(org);
  const hostname = hostnameOf(org, store);
  return {
    checkoutProvider: store.settings.checkoutProvider ?? null,
    providers: (['razorpay', 'paypal'] as const).map((provider) => {
      const connection = connections(org).find(provider);
      return {
        provider,
        status: connection ? 'connected' : 'not_connected',
        secretSet: connection !== undefined,
        keyId: connection?.keyId,
        webhookUrl: hostname ? `https://${hostname}/webhooks/${provider}` : null,
      };
    }),
  };
}

/** Connects a provider. Keys that it refuses take nothing from those that work. */
export function connectGateway(org: Org, keys: Keys): ShopGatewayConnectResult {
  storeOf(org);
  if (!knows(keys)) return { authFailed: true };
  const { provider, keyId, keySecret } = keys;
  const { mode, webhookId } = keys.provider === 'paypal' ? keys : {};
  connections(org).put({ id: provider, keyId, secret: digest(keySecret), mode, webhookId });
  // PayPal has an ID of its own for the webhook. Razorpay signs with a secret that both sides know. It is new each
  // time, since the answer with the one before may have got lost.
  return provider === 'razorpay' ? { authFailed: false, webhookSecret: newToken() } : { authFailed: false };
}

export function chooseCheckoutProvider(org: Org, provider: Provider): ShopGateway {
  if (!connections(org).find(provider)) refuse(409, `Connect ${NAMES[provider]} before checkout uses it.`);
  changeSettings(org, { checkoutProvider: provider });
  return showGateway(org);
}
