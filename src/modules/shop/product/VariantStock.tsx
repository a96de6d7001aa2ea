import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { OutlineButton } from '@/ui/OutlineButton';

import { TextField } from '../kit';
import { isCount } from './draft';

type Props = {
  sku: string;
  text: string;
  isSaving: boolean;
  /** Whether the stock of this variant, or of another one, is being saved. */
  isBusy: boolean;
  onChange: (text: string) => void;
  onSave: () => void;
};

/** The stock of a variant other than the first, which has a field of its own in the form. */
export function VariantStock({ sku, text, isSaving, isBusy, onChange, onSave }: Props) {
  const styles = useStyles();
  return (
    <View role="group" aria-label={sku} style={styles.variant}>
      <Text style={styles.sku}>{sku}</Text>
      <TextField label="On hand" keyboardType="number-pad" value={text} onChangeText={onChange} />
      <OutlineButton
        title="Save stock"
        busy={isSaving && 'Saving stock…'}
        disabled={isBusy || !isCount(text)}
        onPress={onSave}
      />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  variant: { gap: spacing.md, paddingTop: spacing.lg, borderTopWidth: 1, borderTopColor: c.line },
  sku: { ...typography.name, color: c.text },
}));
