/*
 * Shows the sales fee rate with its source, then accrued, reversed and net fees for each currency.
 * Amounts in different currencies are not added up, and the net comes from the summary as it is,
 * not worked out here.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { ShopFeesSummary } from '@/shared/shop';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { feeAmount } from './format';

/** What the platform takes of the store's sales. */
export function FeesCard({ fees }: { fees: ShopFeesSummary }) {
  const { note, effectiveTakeRateBps, source, byCurrency } = fees;
  const styles = useStyles();
  // The rate is in basis points, so 250 bps means 2.5%. Amounts are in minor units and need the
  // exponent of their currency: 12345 USD with exponent 2 reads $123.45, and with a null exponent
  // feeAmount gives the raw 12345 USD. The currency is the key of its block, so it may appear only
  // once in byCurrency.
  return (
    <Panel>
      <Heading text="Marketplace sales fee" />
      <Text style={styles.text}>{note}</Text>
      <Text style={styles.note}>
        {effectiveTakeRateBps} bps · {source}
      </Text>
      {byCurrency.map(({ currency, exponent, accruedMinor, reversedMinor, netMinor }) => (
        <View key={currency} style={styles.fee}>
          <Text style={styles.currency}>{currency}</Text>
          <Text style={styles.text}>Accrued {feeAmount(accruedMinor, currency, exponent)}</Text>
          <Text style={styles.text}>Reversed {feeAmount(reversedMinor, currency, exponent)}</Text>
          <Text style={styles.text}>Net {feeAmount(netMinor, currency, exponent)}</Text>
        </View>
      ))}
      {byCurrency.length === 0 && <Text style={styles.note}>No accrued fees.</Text>}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
  note: { ...typography.caption, color: c.muted },
  fee: { gap: 2, paddingTop: spacing.md, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.line2 },
  currency: { ...typography.detail, fontWeight: '700', color: c.text },
}));
