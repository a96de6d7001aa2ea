/*
 * Shows the store's fee rate and the fees accrued so far. The summary comes from the parent and
 * may be missing; both figures are dashes then. The large amount is the net fee in the first
 * currency of the summary, and a line for each currency follows only when there are several.
 */
import { Text, View } from 'react-native';

import type { ShopFeesSummary } from '@/shared/shop';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

import { ColourRing } from '../ColourRing';
import { Note } from '../kit';
import { formatMoney, formatRate, zeroMoney } from '../money';

/**
 * Stands in while the summary is missing or its own note is empty.
 */
const NOTE = 'Accrued platform fee. Separate from the seat subscription and never charged to a card.';

type Fee = ShopFeesSummary['byCurrency'][number];

/**
 * An entry without an exponent is taken to have two decimals.
 */
const amountOf = ({ currency, exponent }: Fee, minor: Fee['netMinor']) => formatMoney(minor, currency, exponent ?? 2);

const lineOf = (fee: Fee) =>
  `${fee.currency} net ${amountOf(fee, fee.netMinor)} · accrued ${amountOf(fee, fee.accruedMinor)}` +
  ` · reversed ${amountOf(fee, fee.reversedMinor)} · ${fee.paidOrderCount} paid`;

function headline(fees: ShopFeesSummary | undefined, currency: string) {
  if (!fees) return '—';
  // An empty list is not the same as no summary: there are no fees then, so it reads as zero in
  // the store's currency and not as a dash.
  const [first] = fees.byCurrency;
  return first ? amountOf(first, first.netMinor) : zeroMoney(currency);
}

/** What the platform takes of the sales. */
export function Fees({ fees, currency }: { fees?: ShopFeesSummary; currency: string }) {
  const styles = useStyles();
  // With two currencies the first one is in the large figure and again in the lines, which also
  // give its accrued and reversed amounts.
  const all = fees?.byCurrency ?? [];
  return (
    <>
      <Panel>
        <View style={styles.rate}>
          <View style={styles.texts}>
            <Kicker text="Your rate" />
            <Text style={styles.figure}>{fees ? formatRate(fees.effectiveTakeRateBps) : '—'}</Text>
            <Note text="Set by Quorvane. You can see it, not change it." />
          </View>
          <ColourRing size={72} />
        </View>
      </Panel>
      <Panel>
        <Kicker text="Accrued fees" />
        <Text style={styles.figure}>{headline(fees, currency)}</Text>
        <Note text={fees?.note || NOTE} />
        {all.length > 1 && all.map((fee) => <Note key={fee.currency} text={lineOf(fee)} />)}
      </Panel>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  rate: { flexDirection: 'row', gap: spacing.md },
  texts: { flex: 1, gap: spacing.md },
  figure: { ...typography.display, color: c.text },
}));
