/*
 * Checks and normalises what is sent to the shop, from store details, products and tax to carts,
 * checkouts, orders, refunds and exchange rates. The small builders at the top hold the bounds
 * that several schemas share, so a change to one of them reaches each schema that uses it. Parsing
 * also trims, changes letter case and fills in defaults, so later code should work with the parsed
 * result and not with the raw input. The exported types describe the input side, before any of
 * that has happened. Unknown keys are dropped, except in a change of an order, where they are
 * refused.
 */
import { z } from 'zod';

import { anyValue, SLUG, text, trimmed, trimmedEmail, uuid } from './fields.rules';
import { GSTIN_PATTERN } from './shop';

const COUNTRY = /^[A-Z]{2}$/;
/**
 * Takes "0.5" and "12", but not "01", ".5" or "1.". The limit of 10 decimals matches what
 * unitsPerUsdToScaled can hold, which throws on an eleventh.
 */
const EXCHANGE_RATE = /^(?:0|[1-9]\d*)(?:\.\d{1,10})?$/;

/**
 * Basis points: 10,000 are 100%, which is also the highest rate that platformFeeMinor accepts.
 */
const bps = () => z.int().min(0).max(10_000);
const stock = () => z.int().min(0).max(1_000_000_000);
/**
 * Amounts travel as digits because 20 of them go beyond what a number holds exactly. A sign or a
 * decimal point is refused.
 */
const minorAmount = () => z.string().regex(/^\d{1,20}$/);
/**
 * Trimming and upper-casing come before the pattern, so " gb " passes and comes out as "GB".
 */
const country = () => z.string().trim().toUpperCase().regex(COUNTRY);
/**
 * A blank number becomes null, and null itself is let through. A missing one is still refused
 * until the schema that uses this adds a default or makes it optional.
 */
const phone = () =>
  trimmed(0, 40)
    .transform((number) => number || null)
    .nullable();
const slug = () => trimmed(0, 80).toLowerCase().regex(SLUG);

export const createShopStoreSchema = z.object({
  legalName: trimmed(1, 200),
  displayName: trimmed(1, 120),
  supportEmail: trimmedEmail(200),
  supportPhone: phone().default(null),
  country: country(),
});
/**
 * As this is the input side, supportPhone may be left out here, although the parsed store has it,
 * if only as null.
 */
export type CreateShopStore = z.input<typeof createShopStoreSchema>;

/**
 * There are no defaults here, so a field that was left out stays out, and a change can be told
 * from silence: a supportPhone of "" gives null, while a missing one gives nothing.
 */
export const updateShopStoreSchema = z.object({
  legalName: trimmed(1, 200).optional(),
  displayName: trimmed(1, 120).optional(),
  supportEmail: trimmedEmail(200).optional(),
  supportPhone: phone().optional(),
  country: country().optional(),
  shippingFlatMinor: minorAmount().optional(),
});
export type UpdateShopStore = z.input<typeof updateShopStoreSchema>;

export const shopShellSchema = z.object({ store: anyValue(), module: z.literal('shop') });

const variantSchema = z.object({
  id: uuid().optional(),
  sku: trimmed(1, 64),
  title: trimmed(1, 120).optional(),
  priceMinor: minorAmount(),
  taxRateBps: bps().nullish(),
  active: z.boolean().optional(),
  onHand: stock().optional(),
});
const variants = z.array(variantSchema).min(1).max(50);

/**
 * Compares SKUs without regard to letter case and marks each repeat, never the first use. For
 * "lamp", "LAMP", "shade", "Lamp" the issues point at 1 and 3, since indexOf finds 0 for both. An
 * update may come without variants, which leaves nothing to compare.
 */
function haveOwnSkus(product: { variants?: { sku: string }[] }, context: z.RefinementCtx) {
  const skus = product.variants?.map(({ sku }) => sku.toLowerCase()) ?? [];
  for (const [index, sku] of skus.entries())
    if (skus.indexOf(sku) < index)
      context.addIssue({ code: 'custom', message: 'Duplicate SKU', path: ['variants', index, 'sku'] });
}

export const createShopProductSchema = z
  .object({
    title: trimmed(1, 200),
    description: trimmed(0, 20_000).default(''),
    slug: slug().optional(),
    published: z.boolean().optional(),
    variants,
  })
  .superRefine(haveOwnSkus);
export type CreateShopProduct = z.input<typeof createShopProductSchema>;

/**
 * Variants may be left out, but an empty list is refused, so an update can't ask for a product
 * without any.
 */
export const updateShopProductSchema = z
  .object({
    title: trimmed(1, 200).optional(),
    description: trimmed(0, 20_000).optional(),
    slug: slug().optional(),
    published: z.boolean().optional(),
    variants: variants.optional(),
  })
  .superRefine(haveOwnSkus);
export type UpdateShopProduct = z.input<typeof updateShopProductSchema>;

export const setShopStockSchema = z.object({ onHand: stock() });

/**
 * A gstin has to be sent, even if only as "" or null, which both come out as null. Spaces alone
 * are refused: they match neither the pattern nor the exact empty text.
 */
export const updateShopTaxSchema = z.object({
  priceMode: z.enum(['exclusive', 'inclusive']),
  defaultTaxRateBps: bps(),
  gstin: z
    .union([z.string().trim().toUpperCase().regex(GSTIN_PATTERN), z.literal(''), z.null()])
    .transform((gstin) => gstin || null),
  taxLabel: trimmed(1, 40),
});
export type UpdateShopTax = z.input<typeof updateShopTaxSchema>;

export const shopPoliciesSchema = z.object({ shippingPolicy: text(0, 8000), returnPolicy: text(0, 8000) });

const keys = { keyId: trimmed(1, 200), keySecret: text(1, 500) };

/**
 * The provider decides which fields are asked for. Only "paypal" needs mode and webhookId; with
 * "razorpay" they are dropped if sent.
 */
export const putShopGatewaySchema = z.discriminatedUnion('provider', [
  z.object({ provider: z.literal('razorpay'), ...keys }),
  z.object({
    provider: z.literal('paypal'),
    ...keys,
    mode: z.enum(['sandbox', 'live']),
    webhookId: trimmed(1, 200),
  }),
]);
export type PutShopGateway = z.input<typeof putShopGatewaySchema>;

export const shopCheckoutProviderSchema = z.object({ provider: z.enum(['razorpay', 'paypal']) });
export type ShopCheckoutProvider = z.input<typeof shopCheckoutProviderSchema>;

/**
 * The least quantity is 1 unless the caller lowers it, as the cart's patch does to let a line
 * stand at 0.
 */
const cartLine = (least = 1) => z.object({ variantId: uuid(), qty: z.int().min(least).max(999) });

export const addShopCartLineSchema = cartLine();

export const patchShopCartSchema = z.object({ lines: z.array(cartLine(0)).max(50) });

/**
 * Unlike a cart's patch, a checkout needs at least one line, and each line a quantity of at least
 * 1.
 */
export const shopCheckoutSchema = z.object({
  idempotencyKey: uuid(),
  policiesAccepted: z.boolean(),
  lines: z.array(cartLine()).min(1).max(50),
  buyer: z.object({
    name: trimmed(1, 200),
    email: trimmedEmail(200),
    phone: trimmed(1, 40),
    address: z.object({
      line1: trimmed(1, 200),
      line2: trimmed(0, 200).optional(),
      city: trimmed(1, 120),
      region: trimmed(1, 120),
      postalCode: trimmed(1, 20),
      country: z
        .string()
        .trim()
        .regex(/^[A-Za-z]{2}$/),
    }),
  }),
});

export const shopConfirmSchema = z.object({
  gatewayOrderId: trimmed(1, 100),
  gatewayPaymentId: trimmed(1, 100),
  signature: trimmed(1, 200),
});

/**
 * Strict, so that a key such as "buyer" makes the whole change fail instead of vanishing
 * unnoticed. The statuses "placed", "paid" and "refunded" can't be set through here.
 */
export const shopOrderPatchSchema = z.strictObject({
  status: z.enum(['packed', 'shipped', 'delivered', 'cancelled']).optional(),
  trackingNote: text(0, 500).nullish(),
});
export type ShopOrderPatch = z.input<typeof shopOrderPatchSchema>;

/**
 * The lines may be empty, which leaves room for a refund of the shipping alone.
 */
export const shopRefundSchema = z.object({
  idempotencyKey: uuid(),
  lines: z.array(cartLine()).max(50),
  refundShipping: z.boolean().optional(),
  restock: z.boolean().optional(),
});
export type ShopRefund = z.input<typeof shopRefundSchema>;

export const updateMarketplaceSettingsSchema = z.object({ takeRateBps: bps() });

export const setOrgTakeRateSchema = z.object({ takeRateBps: bps() });

/**
 * The first pattern aborts, so a malformed rate gets one message and not two. "0.000" is well
 * formed and fails only the second pattern. The last check compares with undefined, because
 * enabled: false is a real change and must count as one.
 */
export const patchCurrencyBookSchema = z
  .object({
    unitsPerUsd: z
      .string()
      .regex(EXCHANGE_RATE, { abort: true })
      .regex(/[1-9]/, 'Enter a rate above 0') // With a rate of 0, nothing could be converted.
      .optional(),
    enabled: z.boolean().optional(),
  })
  .refine(({ unitsPerUsd, enabled }) => unitsPerUsd !== undefined || enabled !== undefined, 'Nothing to update');
