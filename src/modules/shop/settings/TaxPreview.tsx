import { Text, View } from 'react-native';

import { decimalToMinor } from '@/shared/shopMoney';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { formatMoney, rateLabel, taxPreview, zeroMoney } from '../money';
import type { Taxes } from './taxes';

function PreviewRow({ label, value, strong }: { label: string; value: string; strong?: boolean }) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <Text style={[styles.label, strong && styles.strong]}>{label}</Text>
      <Text style={[styles.value, strong && styles.strong]}>{value}</Text>
    </View>
  );
}

type Props = { taxes: Taxes; currency: string; exponent: number };

/** What a buyer pays for one thing at the price 100. */
export function TaxPreview({ taxes, currency, exponent }: Props) {
  const styles = useStyles();
  const preview = taxPreview({ ...taxes, currency, exponent });
  const sample = formatMoney(String(decimalToMinor('100', exponent)), currency, exponent);
  return (
    <View style={styles.preview}>
      <Text style={styles.sample}>{`Preview · sample price ${sample} × 1`}</Text>
      <PreviewRow label="Item" value={preview?.item ?? '—'} />
      <PreviewRow label={rateLabel(taxes)} value={preview?.tax ?? '—'} />
      <PreviewRow strong label="Buyer pays" value={preview?.total ?? zeroMoney(currency)} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  preview: { gap: spacing.sm },
  sample: { ...typography.note, color: c.muted },
  row: { flexDirection: 'row', gap: spacing.md },
  label: { ...typography.text, flex: 1, fontWeight: '500', color: c.text2 },
  value: { ...typography.text, fontWeight: '500', color: c.text },
  strong: { fontWeight: '700', color: c.text },
}));
