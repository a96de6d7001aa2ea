import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { ShopVariant } from '@/shared/shop';
import { useAction } from '@/ui/loading/useAction';

type Stocked = Pick<ShopVariant, 'id' | 'onHand'>;

/** The stock of a product's variants as it is typed. Each is saved by itself, beside the product. */
export function useStock(variants: Stocked[], newest: () => Promise<Stocked[]>, onSaved: (saved: Stocked) => void) {
  const [typed, setTyped] = useState<Record<string, { text: string; before: string } | undefined>>({});
  const textOf = ({ id, onHand }: Stocked) => typed[id]?.text ?? onHand;
  const save = useAction(async (variant: Stocked) => {
    const { id } = variant;
    const own = typed[id];
    // Buyers take from the stock, too, so a figure that nobody has typed may be out of date, and is not saved.
    const { onHand } = own
      ? await apiClient.shopSetVariantStock(id, Number(own.text), Number(own.before))
      : ((await newest()).find((one) => one.id === id) ?? variant);
    onSaved({ id, onHand });
    setTyped((now) => (now[id] === own ? { ...now, [id]: undefined } : now)); // What was typed meanwhile stays.
  }, 'Stock could not be saved.');
  return {
    textOf,
    change: ({ id, onHand }: Stocked, text: string) =>
      setTyped((last) => ({ ...last, [id]: { text, before: last[id]?.before ?? onHand } })),
    isChanged: variants.some((variant) => textOf(variant) !== variant.onHand),
    save,
    savingId: save.runningWith?.[0].id,
  };
}
