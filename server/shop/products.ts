import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  addressOf,
  type createShopProductSchema,
  freeAddress,
  type ShopProduct,
  type ShopVariant,
  type updateShopProductSchema,
} from '@/shared';

import { checkSeen, onNewest, sentIn } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { storeOf } from './store';

type StoredProduct = Omit<ShopProduct, 'variants'>;
type StoredVariant = Omit<ShopVariant, 'onHand'> & {
  productId: string;
  onHand: number;
  /** The price as somebody typed it, where the organisation has changed its currency since. */
  typed?: Pick<ShopVariant, 'priceMinor' | 'priceCurrency'>;
};
type VariantInput = output<typeof createShopProductSchema>['variants'][number];

export const products = (org: Org) => org.records<StoredProduct>('shop-product');
export const variants = (org: Org) => org.records<StoredVariant>('shop-variant');

const stored = (org: Org, id: string) => products(org).need(id, 'This product no longer exists.');

const viewVariant = ({ productId: _, typed, onHand, ...variant }: StoredVariant): ShopVariant => ({
  ...variant,
  onHand: String(onHand),
});

const viewProduct = (org: Org, product: StoredProduct): ShopProduct => ({
  ...product,
  variants: variants(org).where({ productId: product.id }).map(viewVariant),
});

/** All products, the newest first: whoever has just added one sees it at the top. */
export const listProducts = (org: Org): ShopProduct[] =>
  products(org)
    .all()
    .map((product) => viewProduct(org, product))
    .reverse();

export const getProduct = (org: Org, id: string) => viewProduct(org, stored(org, id));

/** A free address for a product: "Opal glass, 30 cm" is found at opal-glass-30-cm, and a second one at opal-glass-30-cm-2. */
const freeSlug = (org: Org, wish: string) =>
  freeAddress(addressOf(wish, 70) || 'product', (slug) => products(org).count({ slug }) > 0);

/** Changes the variants that are named by their ids and adds the others. Whatever is not mentioned stays as it is. */
function putVariants(org: Org, productId: string, inputs: VariantInput[]) {
  const { currency: priceCurrency } = storeOf(org);
  const isOfProduct = (variant: StoredVariant) => variant.productId === productId;
  for (const { id, ...input } of inputs) {
    const before = id
      ? variants(org).need(id, 'This variant no longer exists.', isOfProduct)
      : { id: randomUUID(), productId, title: 'Default', onHand: 0, taxRateBps: null, active: true, priceMinor: '' };
    const isPriced = input.priceMinor !== before.priceMinor;
    variants(org).put({ ...before, ...input, priceCurrency, ...(isPriced && { typed: undefined }) });
  }
  const skus = variants(org)
    .where({ productId })
    .map(({ sku }) => sku.toLowerCase());
  if (new Set(skus).size < skus.length) refuse(409, 'Another variant of this product has the same SKU.');
}

export function createProduct(org: Org, input: output<typeof createShopProductSchema>): ShopProduct {
  const { variants: inputs, published = false, slug, ...about } = input;
  const id = randomUUID();
  const product = { ...about, id, published, slug: freeSlug(org, slug ?? about.title), images: [] };
  products(org).put(product);
  putVariants(org, id, inputs);
  return viewProduct(org, product);
}

/** The variant that a request names, with the same fields as there. */
function asSent(org: Org, sent: VariantInput) {
  const now = variants(org).find(sent.id ?? '');
  return now
    ? (Object.fromEntries(Object.keys(sent).map((name) => [name, now[name as keyof StoredVariant]])) as VariantInput)
    : sent;
}

export function updateProduct(org: Org, id: string, input: output<typeof updateShopProductSchema>): ShopProduct {
  const before = stored(org, id);
  const newest = { ...before, variants: sentIn(input).variants?.map((sent) => asSent(org, sent)) };
  const { variants: inputs = [], slug, ...changes } = onNewest(newest, input);
  const { published, ...offer } = newest;
  if (changes.published && !published) checkSeen(offer, input); // Nobody offers to buyers what they have not read.
  const product = { ...before, ...changes };
  if (slug && slug !== product.slug) product.slug = freeSlug(org, slug);
  products(org).put(product);
  putVariants(org, id, inputs);
  return viewProduct(org, product);
}

export function deleteProduct(org: Org, id: string, step: object) {
  checkSeen(getProduct(org, id), step);
  products(org).remove(id);
  variants(org).removeWhere({ productId: id });
}

export function setStock(org: Org, variantId: string, input: { onHand: number }) {
  const before = variants(org).need(variantId, 'This variant no longer exists.');
  const { onHand } = onNewest(before, input);
  variants(org).put({ ...before, onHand });
  return { onHand: String(onHand) };
}

/** Takes units out of the stock, or puts them back. What is no longer sold has no stock. */
export function moveStock(org: Org, variantId: string, units: number) {
  const variant = variants(org).find(variantId);
  if (variant) variants(org).put({ ...variant, onHand: variant.onHand + units });
}
