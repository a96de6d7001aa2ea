/*
 * Shows the monthly total, a row for each line that counts, the number of seats and a bar that
 * splits the cost between Core and the optional categories. The accent colour stands for Core and
 * newFg for the rest, in the dots and in the bar alike, so a colour must change in both places.
 * Without an estimate the total is a dash and only the seat row remains.
 */
import { Text, View } from 'react-native';

import { inCapitals } from '@/shared/basics/capitals';
import type { BillingOverview } from '@/shared/billing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

import { formatMoney } from '../format';
import { StatePill } from '../kit';
import { billShares } from './format';
import { LineRow } from './LineRow';
import { Meter } from './Meter';

/** What the seats cost a month, and what for. */
export function EstimateCard({ overview }: { overview: BillingOverview }) {
  const { estimate, account, status, plan, seatsUsed } = overview;
  const styles = useStyles();
  const { accent, newFg, text2 } = useCalPalette();
  // An empty currency also falls through to the next source, which ?? would not do.
  const currency = estimate?.currency || account?.currency || '';
  // Core stays in the list even when it is not marked enabled; an optional category needs the
  // mark.
  const lines = estimate?.lines.filter(({ core, enabled }) => core || enabled) ?? [];
  const shares = billShares({ lines });
  // The title drops its empty pieces, so a category that includes 0 users says nothing about them.
  // The bar takes the sums as flex weights: Core 12 and optional 2.5 give Core 12 / 14.5, about
  // 83% of the width. When both sums are 0 there is nothing to split and the bar is left out.
  return (
    <Panel>
      <Kicker text="Monthly estimate" />
      <Text style={styles.total}>{estimate ? formatMoney(estimate.totalMonthly, currency) : '—'}</Text>
      <View style={styles.row}>
        <StatePill label={inCapitals(status)} tone={status === 'active' ? 'ok' : 'warn'} />
        <Text style={styles.plan}>{plan}</Text>
      </View>
      {lines.map(({ category, core, includedUsers, description, lineTotalMonthly }) => (
        <LineRow
          key={category}
          dot={core ? accent : newFg}
          title={[category, core && 'Core', includedUsers && `${includedUsers} included`].filter(Boolean).join(' · ')}
          detail={description}
          amount={formatMoney(lineTotalMonthly, currency)}
        />
      ))}
      <LineRow dot={text2} title={`Org users (billed seats) · ${estimate?.orgUsers ?? seatsUsed}`} />
      {shares.core + shares.optional > 0 && (
        <Meter
          parts={[
            { weight: shares.core, color: accent },
            { weight: shares.optional, color: newFg },
          ]}
        />
      )}
      <Text style={styles.note}>
        Seat subscription only. Optional categories on: {estimate?.enabledCategories ?? 0}. Marketplace fees are
        separate.
      </Text>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  total: { fontSize: 34, fontWeight: '700', letterSpacing: -0.5, fontVariant: ['tabular-nums'], color: c.text },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  plan: { ...typography.detail, color: c.text2 },
  note: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
