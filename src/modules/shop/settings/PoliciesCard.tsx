import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import type { ShopPolicies } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import type { useForm } from '@/ui/forms/useForm';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';

import { CardTitle, TextField } from '../kit';

type Props = {
  form: ReturnType<typeof useForm<ShopPolicies>>;
  isLoaded: boolean;
  error: string | null;
  onSaved: (policies: ShopPolicies) => void;
};

export function PoliciesCard({ form, isLoaded, error, onSaved }: Props) {
  const { link } = useCalPalette();
  const { values, change } = form;
  const save = useAction(
    () => form.save(async (policies) => onSaved(await apiClient.shopUpdatePolicies(policies))),
    'Policies could not be saved.',
  );
  const isWritten = values.shippingPolicy.trim() !== '' && values.returnPolicy.trim() !== '';
  return (
    <Panel>
      <CardTitle
        text="Policies"
        right={<Text style={{ ...typography.caption, fontWeight: '700', color: link }}>Required to publish</Text>}
      />
      <TextField
        label="Shipping policy"
        placeholder="How and when orders ship"
        multiline
        maxLength={8000}
        value={values.shippingPolicy}
        onChangeText={(shippingPolicy) => change({ shippingPolicy })}
      />
      <TextField
        label="Return policy"
        placeholder="What can come back, and how"
        multiline
        maxLength={8000}
        value={values.returnPolicy}
        onChangeText={(returnPolicy) => change({ returnPolicy })}
      />
      <ErrorLine text={save.error} loadError={error} />
      <GoldButton
        title="Save policies"
        busy={save.running && 'Saving…'}
        saves={save}
        disabled={!isLoaded || !isWritten}
        onPress={save.run}
      />
    </Panel>
  );
}
