import type { PriceMode } from './shopMoney';

/** The shape of an Indian tax number. Its check character is not looked at. */
export const GSTIN_PATTERN = /^[0-9]{2}[A-Z]{5}[0-9]{4}[A-Z][1-9A-Z]Z[0-9A-Z]$/;

/** An amount in whole minor units, as a number or as digits. */
export type MinorAmount = number | string;

/** What a store must have before it can be published. */
export type StoreChecks = {
  legalName: boolean;
  currencyEnabled: boolean;
  country: boolean;
  supportEmail: boolean;
  hostnameVerified: boolean;
  hasProduct: boolean;
  policies: boolean;
};

export type ShopStore = {
  id: string;
  legalName: string;
  displayName: string;
  supportEmail: string;
  supportPhone: string | null;
  country: string;
  /** The currency. It is the organisation's, and fixed once the store has opened. */
  currency: string;
  published: boolean;
  checks: StoreChecks;
};

export type ShopShell = {
  store: ShopStore | null;
  module: 'shop';
  /** The country. For a store that is still to come, it is the organisation's. */
  country?: string | null;
};

export type ShopVariant = {
  id: string;
  sku: string;
  title: string;
  priceMinor: string;
  priceCurrency: string;
  onHand: string;
  /** The tax rate in basis points, or null where the store's own applies. */
  taxRateBps: number | null;
  active: boolean;
};

export type ShopProduct = {
  id: string;
  title: string;
  description: string;
  slug: string;
  published: boolean;
  images: unknown[];
  variants: ShopVariant[];
};

export type ShopTaxSettings = {
  priceMode: PriceMode;
  defaultTaxRateBps: number;
  gstin: string | null;
  taxLabel: string;
};

export type ShopPolicies = { shippingPolicy: string; returnPolicy: string };

type PaymentProvider = 'razorpay' | 'paypal';

/** How the store is paid. */
export type ShopGateway = {
  checkoutProvider?: PaymentProvider | null;
  providers: {
    provider: PaymentProvider;
    /** The state: "connected", or anything else while it is not. */
    status: string;
    secretSet: boolean;
    keyId?: string;
    webhookUrl?: string | null;
  }[];
};

export type ShopGatewayConnectResult = {
  /** Whether the provider refused the keys. */
  authFailed: boolean;
  /** The webhook's secret, sent only when it is new, and never again. */
  webhookSecret?: string;
};

/** What the platform charges on the store's sales. */
export type ShopFeesSummary = {
  effectiveTakeRateBps: number;
  source: string;
  note: string;
  byCurrency: {
    currency: string;
    exponent?: number | null;
    accruedMinor: MinorAmount;
    reversedMinor: MinorAmount;
    netMinor: MinorAmount;
    paidOrderCount: number;
  }[];
};

export type OrderLine = {
  variantId: string;
  sku: string;
  title: string;
  qty: number;
  refundedQty?: number;
  stockShortfall: boolean;
};

export type OrderBuyer = {
  name: string;
  email: string;
  phone?: string;
  address: { line1: string; line2?: string; city: string; region: string; postalCode: string };
};

export type ShopOrder = {
  id: string;
  orderNumber: string;
  status: 'placed' | 'paid' | 'packed' | 'shipped' | 'delivered' | 'cancelled' | 'refunded';
  currency: string;
  buyerTotalMinor: MinorAmount;
  merchandiseSubtotalMinor: MinorAmount;
  taxTotalMinor: MinorAmount;
  trackingNote?: string | null;
  /** The buyer, or null once they have been removed. */
  buyer: OrderBuyer | null;
  lines: OrderLine[];
  /** Which letters to the buyer have gone out. */
  mail?: { paidSent: boolean; shippedSent: boolean; refundedSent: boolean };
  /** When the order was placed. Only lists have it here. */
  placedAt?: string;
};

/** How much of each line has been refunded. */
export const refundedOf = (lines: Pick<OrderLine, 'refundedQty'>[]) => lines.map(({ refundedQty = 0 }) => refundedQty);

/** Orders that somebody has paid for, and of which something may still be left to refund. */
export const REFUNDABLE_STATUSES: readonly ShopOrder['status'][] = ['paid', 'packed', 'shipped', 'delivered'];
