import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import type { ShopTaxSettings } from '@/shared/shop';
import { PRICE_MODES, type PriceMode } from '@/shared/shopMoney';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import type { useForm } from '@/ui/forms/useForm';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { gstinOk } from '../format';
import { CardTitle, TextField } from '../kit';
import { rateBps } from '../money';
import { TaxNotice } from './TaxNotice';
import { TaxPreview } from './TaxPreview';
import { needRequest, requestOf, type Taxes } from './taxes';

const MODES = Object.entries(PRICE_MODES) as [PriceMode, string][];

type Props = {
  form: ReturnType<typeof useForm<Taxes>>;
  isLoaded: boolean;
  currency: string;
  exponent: number;
  onSaved: (tax: ShopTaxSettings) => void;
};

/** How buyers see the tax, with what they would pay. */
export function TaxCard({ form, isLoaded, currency, exponent, onSaved }: Props) {
  const { values, change } = form;
  const request = requestOf(values);
  const save = useAction(
    () => form.save(async (typed) => onSaved(await apiClient.shopUpdateTax(requestFrom(typed, needRequest)))),
    'Tax settings could not be saved.',
  );
  return (
    <Panel>
      <CardTitle text="Tax display" />
      <TaxNotice />
      <Kicker text="Prices" />
      <SideBySide label="Prices">
        {MODES.map(([priceMode, label]) => (
          <Chip
            key={priceMode}
            label={label}
            selected={values.priceMode === priceMode}
            onPress={() => change({ priceMode })}
          />
        ))}
      </SideBySide>
      <TextField
        label="Default rate"
        keyboardType="decimal-pad"
        autoCapitalize="none"
        value={values.rate}
        error={rateBps(values.rate) === null ? 'Write a percentage like 17.5' : null}
        onChangeText={(rate) => change({ rate })}
      />
      <TextField label="Tax label" maxLength={40} value={values.label} onChangeText={(label) => change({ label })} />
      <TextField
        label="GSTIN"
        placeholder="Optional"
        autoCapitalize="characters"
        maxLength={15}
        error={gstinOk(values.gstin) ? null : 'Write all 15 characters, like 33ABCDE1234F1Z5'}
        value={values.gstin}
        onChangeText={(gstin) => change({ gstin: gstin.toUpperCase() })}
      />
      <TaxPreview taxes={values} currency={currency} exponent={exponent} />
      <ErrorLine text={save.error} />
      <GoldButton
        title="Save tax"
        busy={save.running && 'Saving…'}
        saves={save}
        disabled={!isLoaded || !request}
        onPress={save.run}
      />
    </Panel>
  );
}
