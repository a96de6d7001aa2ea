/*
 * Draws the form for a new or an existing product. useEditor supplies the typed values, the stock
 * and the saving; the form shows them and passes changes back. The first variant's stock is typed
 * among the main fields, and each further variant gets a row for its stock alone. Stock has a
 * button of its own once the first variant has an id.
 */
import { StyleSheet, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { ShopProduct } from '@/shared/shop';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { OutlineButton } from '@/ui/OutlineButton';
import { PageTitle } from '@/ui/page/PageTitle';
import { SaidLine } from '@/ui/SaidLine';

import { TextField } from '../kit';
import { isComplete, isCount, priceFault } from './draft';
import { type OnChange, useEditor } from './useEditor';
import { VariantStock } from './VariantStock';

type Props = {
  /** The product that is edited. Without one, a new one is made. */
  product?: ShopProduct;
  /**
   * Only shown in the label of the price; how the amount is read depends on the exponent.
   */
  currency: string;
  /**
   * Decides how the typed price is judged, both for the fault at the field and for whether the
   * form is complete.
   */
  exponent: number;
  /** Why the product could not be read again. */
  error?: string | null;
  onChange?: OnChange;
};

/**
 * The default onChange does nothing, so the editor is given a function in either case.
 */
export function ProductForm({ product, currency, exponent, error = null, onChange = () => {} }: Props) {
  // The rest is kept together as editor, so its own error stays apart from the error prop;
  // ErrorLine takes the two separately.
  const { first, others, form, stock, ...editor } = useEditor(product, exponent, onChange);
  const { values: draft, change } = form;
  // This is the text as typed, not a number. It must be a count before the product or its stock
  // can be saved, so a wrong figure here blocks the product's button too.
  const onHand = stock.textOf(first);
  return (
    <>
      <PageTitle
        title={product ? 'Edit product' : 'Add product'}
        lede={
          product
            ? 'Save the product, then save stock on its own button.'
            : 'Title, SKU, and price are required. Stock is saved with the new product.'
        }
      />
      <TextField
        ref={product ? undefined : keysGoTo}
        label="Title"
        value={draft.title}
        maxLength={200}
        onChangeText={(title) => change({ title })}
      />
      <TextField
        label="Description"
        multiline
        value={draft.description}
        maxLength={20_000}
        onChangeText={(description) => change({ description })}
      />
      <TextField
        label="SKU"
        autoCapitalize="characters"
        value={draft.sku}
        maxLength={64}
        onChangeText={(sku) => change({ sku })}
      />
      <TextField
        label="Variant"
        value={draft.variant}
        maxLength={120}
        onChangeText={(variant) => change({ variant })}
      />
      <TextField
        label={`Price (${currency})`}
        placeholder="25.00"
        keyboardType="decimal-pad"
        autoCapitalize="none"
        value={draft.price}
        error={priceFault(draft.price, exponent)}
        onChangeText={(price) => change({ price })}
      />
      <TextField
        label="On hand"
        keyboardType="number-pad"
        value={onHand}
        onChangeText={(text) => stock.change(first, text)}
      />
      <View style={styles.start}>
        <Chip
          label={draft.published ? 'Published' : 'Draft'}
          selected={draft.published}
          saysChoice
          onPress={() => change({ published: !draft.published })}
        />
      </View>
      <ErrorLine text={editor.error} loadError={error} />
      <SaidLine text={editor.notice} />
      <GoldButton
        title={product ? 'Save product' : 'Create product'}
        busy={editor.isSaving && 'Saving…'}
        disabled={!isComplete(draft, exponent) || !isCount(onHand)}
        onPress={editor.save}
      />
      {first.id !== '' && (
        <OutlineButton
          title="Save stock"
          busy={stock.savingId === first.id && 'Saving stock…'}
          disabled={!isCount(onHand)}
          onPress={() => editor.saveStock(first)}
        />
      )}
      {others.map((variant) => (
        <VariantStock
          key={variant.id}
          sku={variant.sku}
          text={stock.textOf(variant)}
          isSaving={stock.savingId === variant.id}
          isBusy={stock.savingId !== undefined}
          onChange={(text) => stock.change(variant, text)}
          onSave={() => editor.saveStock(variant)}
        />
      ))}
    </>
  );
}

/**
 * In a row the chip keeps its own width; in a column it would be stretched over the whole line.
 */
const styles = StyleSheet.create({ start: { flexDirection: 'row' } });
