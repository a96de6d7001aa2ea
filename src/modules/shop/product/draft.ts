import type { CreateShopProduct } from '@/shared/requests';
import type { ShopProduct } from '@/shared/shop';
import { minorToDecimal } from '@/shared/shopMoney';

import { priceMinor } from '../money';

/** A product and its first variant as they are typed. */
export type Draft = {
  title: string;
  description: string;
  published: boolean;
  sku: string;
  variant: string;
  price: string;
};

export function draftOf(product: ShopProduct | undefined, exponent: number): Draft {
  const first = product?.variants[0];
  return {
    title: product?.title ?? '',
    description: product?.description ?? '',
    published: product?.published ?? false,
    sku: first?.sku ?? '',
    variant: first?.title ?? 'Default',
    price: first ? minorToDecimal(BigInt(first.priceMinor), exponent) : '',
  };
}

export const isCount = (text: string) => /^\d+$/.test(text.trim());

export const isComplete = ({ title, sku, price }: Draft, exponent: number) =>
  title.trim() !== '' && sku.trim() !== '' && priceMinor(price, exponent) !== null;

/** Why a typed price is refused. An empty one is only missing. */
export const priceFault = (price: string, exponent: number) =>
  price.trim() && priceMinor(price, exponent) === null ? `Write a price like ${(25).toFixed(exponent)}` : null;

/** The request for a product. The stock goes with a new variant; that of others is changed by itself. */
export function requestOf(
  draft: Draft,
  product: ShopProduct | undefined,
  exponent: number,
  onHand: string,
): CreateShopProduct {
  const [first, ...others] = product?.variants ?? [];
  const typed = {
    sku: draft.sku.trim(),
    title: draft.variant.trim() || 'Default',
    priceMinor: String(priceMinor(draft.price, exponent)),
  };
  return {
    title: draft.title.trim(),
    description: draft.description.trim(),
    published: draft.published,
    variants: [
      first ? { id: first.id, ...typed, active: first.active } : { ...typed, onHand: Number(onHand), active: true },
      ...others.map(({ id, sku, title, priceMinor, taxRateBps, active }) => ({
        id,
        sku,
        title,
        priceMinor,
        taxRateBps,
        active,
      })),
    ],
  };
}
