import { useState } from 'react';
import { Text } from 'react-native';

import type { CurrencyInfo } from '@/shared/admin';
import { defaultsForCountry } from '@/shared/basics/countries';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import type { useForm } from '@/ui/forms/useForm';

import { OptionSheet } from './OptionSheet';
import { PickField, ProfileField } from './ProfileField';
import { countryLabel, countryOptions, currencyLabel, currencyOptions, type ProfileForm } from './profile';

type Props = Pick<ReturnType<typeof useForm<ProfileForm>>, 'values' | 'change'> & { currencies: CurrencyInfo[] };

export function ProfileFields({ values, change, currencies }: Props) {
  const { text2 } = useCalPalette();
  const [picker, setPicker] = useState<'country' | 'currency' | null>(null);
  const typed = (field: keyof ProfileForm) => ({
    value: values[field],
    onChangeText: (text: string) => change({ [field]: text }),
  });
  const chooseCountry = (iso2: string) => {
    const codes = currencies.map(({ code }) => code);
    const { currency, ...defaults } = defaultsForCountry(iso2, codes) ?? { currency: null };
    change({ ...defaults, ...(currency && { currency }) });
  };
  const pickers = {
    country: { title: 'Country', options: countryOptions, onPick: chooseCountry },
    currency: {
      title: 'Currency',
      options: () => currencyOptions(currencies),
      onPick: (currency: string) => change({ currency }),
    },
  };

  return (
    <>
      <ProfileField label="Company name" {...typed('name')} />
      <ProfileField label="Legal name" {...typed('legalName')} />
      <ProfileField label="Industry" {...typed('industry')} />
      <ProfileField label="Contact phone" keyboardType="phone-pad" {...typed('contactPhone')} />
      <PickField
        label="Country"
        text={countryLabel(values.country)}
        isEmpty={!values.country}
        testID="org-country"
        onPress={() => setPicker('country')}
      />
      <Text style={{ ...typography.caption, marginTop: -spacing.xs, color: text2 }}>
        Choosing a country fills language, currency, and time zone. You can change any of them afterward.
      </Text>
      <ProfileField label="State / region" {...typed('stateRegion')} />
      <ProfileField label="Address" {...typed('address')} />
      <ProfileField
        label="Default language"
        hint="Filled from the country. You can change it."
        autoCapitalize="none"
        {...typed('locale')}
      />
      <ProfileField label="Time zone" autoCapitalize="none" {...typed('timezone')} />
      <ProfileField
        label="Data region"
        hint="Where your data is stored, for future residency controls."
        {...typed('region')}
      />
      <PickField
        label="Currency"
        hint="Marketplace and the seat bill use it. Changing it does not rewrite old orders."
        text={currencyLabel(currencies, values.currency)}
        isEmpty={!values.currency}
        testID="org-currency"
        onPress={() => setPicker('currency')}
      />
      {picker && <OptionSheet {...pickers[picker]} onClose={() => setPicker(null)} />}
    </>
  );
}
