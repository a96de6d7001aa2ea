import { StyleSheet, type TextInputProps, View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { countryHint } from '@/shared/basics/countries';
import type { ShopStore } from '@/shared/shop';
import { spacing } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { useWordRoom } from '@/ui/useWordRoom';

import { CardTitle, Note, ReadField, TextField } from '../kit';
import { reloadShop, showStore } from '../useShopStore';
import { type Details, detailsOf, isComplete, requestOf } from './details';

const FIELDS: (TextInputProps & { name: keyof Details; label: string })[] = [
  { name: 'legalName', label: 'Legal name', maxLength: 200 },
  { name: 'displayName', label: 'Display name', maxLength: 120 },
  {
    name: 'supportEmail',
    label: 'Support email',
    maxLength: 200,
    autoCapitalize: 'none',
    keyboardType: 'email-address',
  },
  { name: 'supportPhone', label: 'Support phone', maxLength: 40, placeholder: 'Optional', keyboardType: 'phone-pad' },
];

const currencyLine = ({ currency, checks }: ShopStore) =>
  `${currency} · ${checks.currencyEnabled ? 'from your organisation' : 'since the store first opened'}`;

type Props = { store: ShopStore | null; ownCountry?: string | null };

/** The details of the store. Without a store, saving makes one. */
export function StoreDetails({ store, ownCountry }: Props) {
  const form = useForm(detailsOf(store, ownCountry), store?.id ?? 'new');
  const { values, change } = form;
  useUnsaved(form);
  const save = useAction(
    () =>
      form.save(async (typed) => {
        const request = requestFrom(typed, requestOf);
        showStore(store ? await apiClient.shopUpdateStore(request) : await apiClient.shopCreateStore(request));
        await reloadShop();
      }),
    'The store could not be saved.',
  );
  return (
    <Panel>
      <CardTitle text="Store details" />
      {FIELDS.map(({ name, ...field }) => (
        <TextField key={name} value={values[name]} onChangeText={(text) => change({ [name]: text })} {...field} />
      ))}
      <View style={styles.row}>
        <View style={[styles.half, useWordRoom()]}>
          <TextField
            label="Country"
            value={values.country}
            autoCapitalize="characters"
            onChangeText={(text) => change({ country: text.toUpperCase() })}
          />
          <Note text={countryHint(values.country)} />
        </View>
        <ReadField label="Currency" value={store ? currencyLine(store) : 'Set when the store is created'} />
      </View>
      <ErrorLine text={save.error} />
      <GoldButton
        title={store ? 'Save store' : 'Create store'}
        busy={save.running && 'Saving…'}
        saves={save}
        disabled={!isComplete(values)}
        onPress={save.run}
      />
    </Panel>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  half: { gap: spacing.xs },
});
