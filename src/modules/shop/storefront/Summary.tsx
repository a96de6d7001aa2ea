import { Text } from 'react-native';

import type { ShopFeesSummary, ShopProduct } from '@/shared/shop';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { Note } from '../kit';
import { formatMoney, formatRate } from '../money';

function Figure({ caption, value, note }: { caption: string; value?: string; note?: string }) {
  const styles = useStyles();
  return (
    <Panel>
      <Kicker text={caption} />
      <Text style={styles.figure}>{value ?? '—'}</Text>
      {note && <Note text={note} />}
    </Panel>
  );
}

const feeLine = ({ byCurrency: [first] }: ShopFeesSummary) =>
  first ? `Net ${formatMoney(first.netMinor, first.currency, first.exponent ?? 2)}` : 'No fees accrued';

type Props = { orderCount?: number; products?: ShopProduct[]; fees?: ShopFeesSummary; onOpenOrders: () => void };

/** The figures of the store. Those that could not be read are left out. */
export function Summary({ orderCount, products, fees, onOpenOrders }: Props) {
  const published = products?.filter((product) => product.published);
  return (
    <>
      <Tappable label={`Orders: ${orderCount ?? '—'}`} onPress={onOpenOrders}>
        <Figure
          caption="Orders"
          value={orderCount?.toString()}
          note="Paid orders can be packed, shipped, delivered, cancelled or refunded."
        />
      </Tappable>
      <Figure
        caption="Published products"
        value={published && `${published.length} of ${products?.length}`}
        note={published?.length === 1 ? published[0]?.title : undefined}
      />
      <Figure
        caption="Platform fee"
        value={fees && formatRate(fees.effectiveTakeRateBps)}
        note={fees && feeLine(fees)}
      />
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  figure: { ...typography.display, color: c.text },
}));
