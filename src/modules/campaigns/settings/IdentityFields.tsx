import { View } from 'react-native';

import { useRefusal } from '@/session/useRefusal';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';

import { Field } from '../kit';
import { type Details, hexOr } from './details';

type Props = { values: Details; change: (values: Partial<Details>) => void };

/** Who the mail comes from, as readers see it. */
export function IdentityFields({ values, change }: Props) {
  const { line } = useCalPalette();
  const refusal = useRefusal('mail.outside'); // Whoever is typed into a sign-up form reads this name.
  const swatch = hexOr(values.brandColor, line);
  return (
    <>
      <Field
        label="Legal name"
        hint="Shown in the locked footer."
        value={values.legalName}
        onChangeText={(legalName) => change({ legalName })}
      />
      <Field
        label="From name"
        hint={`The name next to news@ your domain.${refusal ? ` ${refusal}` : ''}`}
        value={values.fromName}
        editable={!refusal}
        onChangeText={(fromName) => change({ fromName })}
      />
      <Field
        label="Postal address"
        hint="Required on marketing mail. Added for you at send."
        value={values.postalAddress}
        onChangeText={(postalAddress) => change({ postalAddress })}
      />
      <View style={{ flexDirection: 'row', alignItems: 'flex-end', gap: spacing.md }}>
        <View style={{ width: 46, height: 46, borderRadius: 12, backgroundColor: swatch }} />
        <View style={{ flex: 1 }}>
          <Field
            label="Brand colour"
            autoCapitalize="none"
            value={values.brandColor}
            onChangeText={(brandColor) => change({ brandColor })}
          />
        </View>
      </View>
      <Field
        label="Logo URL"
        keyboardType="url"
        hint="A public image address. Leave empty to send without a logo."
        value={values.brandLogoUrl}
        onChangeText={(brandLogoUrl) => change({ brandLogoUrl })}
      />
    </>
  );
}
