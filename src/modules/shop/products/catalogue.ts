import type { ShopProduct, ShopStore } from '@/shared/shop';

export type Filter = 'all' | 'published' | 'drafts';

const isShown: Record<Filter, (product: ShopProduct) => boolean> = {
  all: () => true,
  published: ({ published }) => published,
  drafts: ({ published }) => !published,
};

export const filterProducts = (products: ShopProduct[], filter: Filter) => products.filter(isShown[filter]);

export const NONE: Record<Filter, string> = {
  all: 'No products.',
  published: 'No published products.',
  drafts: 'No drafts.',
};

/** How full the bar below a product is, in per cent. An empty stock still shows a little of it. */
export const stockLevel = (onHand: number) => Math.max(6, Math.min(100, (onHand / 40) * 100));

/** Says of a closed store that its products are not public yet. */
export function hiddenNotice(store: ShopStore, products: ShopProduct[]): string | null {
  const [first, ...others] = filterProducts(products, 'published');
  if (store.published || !first) return null;
  const name = others.length === 0 ? first.title : 'A product';
  return `Published isn’t public yet. ${name} is published in the catalog, but buyers see nothing until the storefront itself is published.`;
}
