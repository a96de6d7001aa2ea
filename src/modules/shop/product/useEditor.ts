import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { changeIn } from '@/shared/basics/lists';
import type { ShopProduct } from '@/shared/shop';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';

import { draftOf, requestOf } from './draft';
import { useStock } from './useStock';

/** The variant that a new product begins with. */
const NEW = { id: '', onHand: '0' };

/** Puts what an action has made of a product on the screen. */
export type OnChange = (change: (last?: ShopProduct) => ShopProduct | undefined) => void;

/** A product, or a new one, while it is edited: its own form, and beside it the stock of its variants. */
export function useEditor(product: ShopProduct | undefined, exponent: number, onChange: OnChange) {
  const [notice, setNotice] = useState('');
  const [first = NEW, ...others] = product?.variants ?? [];
  const form = useForm(draftOf(product, exponent), product?.id);
  const newest = async () => (product ? (await apiClient.shopGetProduct(product.id)).variants : []);
  const stock = useStock([first, ...others], newest, ({ id, onHand }) => {
    const variants = product && changeIn(product.variants, id, { onHand });
    onChange((last) => last && variants && { ...last, variants });
    setNotice('Stock saved.');
  });
  const leave = useUnsaved({ ...form, isChanged: form.isChanged || stock.isChanged });
  const save = useAction(
    () =>
      form.save(
        async (values) => {
          if (!product) {
            const onHand = stock.textOf(first);
            await apiClient.shopCreateProduct(
              requestFrom(values, (typed) => requestOf(typed, product, exponent, onHand)),
            );
            leave();
            return sayAloud('Created');
          }
          const request = requestFrom(values, (typed) => requestOf(typed, product, exponent, first.onHand));
          const saved = await apiClient.shopUpdateProduct(product.id, request);
          onChange(() => saved);
          setNotice('Product saved.');
        },
        { published: form.values.published },
      ),
    'The product could not be saved.',
  );
  return {
    first,
    others,
    form,
    stock,
    notice,
    error: together(save, stock.save).error,
    isSaving: save.running,
    save: () => {
      setNotice('');
      save.run();
    },
    saveStock: (variant: typeof first) => {
      setNotice('');
      stock.save.run(variant);
    },
  };
}
