import type { PutShopGateway, ShopCheckoutProvider } from '@/shared/requests';
import type { ShopGateway } from '@/shared/shop';

export type Provider = ShopCheckoutProvider['provider'];

export const PROVIDERS: { provider: Provider; name: string; blurb: string }[] = [
  { provider: 'razorpay', name: 'Razorpay', blurb: 'The account must use automatic capture.' },
  { provider: 'paypal', name: 'PayPal', blurb: 'Settles in your PayPal account.' },
];

export const nameOf = (provider?: Provider | null) =>
  PROVIDERS.find((known) => known.provider === provider)?.name ?? 'Not chosen';

type Row = ShopGateway['providers'][number];

export const rowOf = (gateway: ShopGateway | undefined, provider: Provider): Row | undefined =>
  gateway?.providers.find((row) => row.provider === provider);

export const isConnected = (row?: Row) => row?.status === 'connected';

/** The state of a provider, such as "Connected · rzp_1". */
export function connectionLine(row?: Row): string {
  const state = isConnected(row) ? 'Connected' : row?.secretSet ? 'Pending' : 'Not connected';
  return row?.keyId ? `${state} · ${row.keyId}` : state;
}

/**
 * The webhook's address, at which the provider reports payments. It is on the store's own address, so every provider's
 * will do.
 */
export const webhookOf = (gateway: ShopGateway | undefined, provider: Provider) =>
  [provider, 'razorpay' as const, 'paypal' as const]
    .map((candidate) => rowOf(gateway, candidate)?.webhookUrl)
    .find(Boolean);

/** The keys of a provider as they are typed. */
export type Keys = { keyId: string; keySecret: string; mode: 'sandbox' | 'live'; webhookId: string };

export const NO_KEYS: Keys = { keyId: '', keySecret: '', mode: 'sandbox', webhookId: '' };

/** The request for typed keys, or null while something is missing. A secret goes as it is typed, blanks included. */
export function requestOf(provider: Provider, { keySecret, mode, ...typed }: Keys): PutShopGateway | null {
  const [keyId, webhookId] = [typed.keyId.trim(), typed.webhookId.trim()];
  if (!keyId || !keySecret) return null;
  if (provider === 'razorpay') return { provider, keyId, keySecret };
  return webhookId ? { provider, keyId, keySecret, mode, webhookId } : null;
}
