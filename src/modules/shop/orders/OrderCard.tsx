/*
 * Draws one order as a card that can be tapped: number and total in a row, then the status and the
 * time it was placed. The total is formatted once and serves both the visible text and the label,
 * so the two agree. What a tap does is up to the parent.
 */
import { Text, View } from 'react-native';

import { capitalized } from '@/shared/basics/capitals';
import type { ShopOrder } from '@/shared/shop';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { formatWhen } from '../format';
import { formatMoney } from '../money';

/**
 * The exponent must be that of the order's own currency, since the total comes in minor units:
 * 2500 with an exponent of 2 stands for 25.00.
 */
type Props = { order: ShopOrder; exponent: number; onPress: () => void };

export function OrderCard({ order, exponent, onPress }: Props) {
  const styles = useStyles();
  const { orderNumber, status, currency, buyerTotalMinor, placedAt } = order;
  const total = formatMoney(buyerTotalMinor, currency, exponent);
  return (
    <Tappable
      label={`${orderNumber}, ${status}, ${total}`}
      description={[formatWhen(placedAt)]}
      onPress={onPress}
      style={styles.card}
    >
      <View style={styles.row}>
        <Text style={styles.number}>{orderNumber}</Text>
        <Text style={styles.total}>{total}</Text>
      </View>
      <Text style={styles.status}>{capitalized(status)}</Text>
      <Text style={styles.when}>{formatWhen(placedAt)}</Text>
    </Tappable>
  );
}

/**
 * The number takes the free width of the row, which pushes the total to the far edge.
 */
const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    marginTop: spacing.md,
    marginHorizontal: spacing.lg,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  number: { ...typography.name, flex: 1, fontWeight: '700', color: c.text },
  total: { ...typography.name, color: c.text },
  status: { ...typography.detail, color: c.text2 },
  when: { ...typography.caption, color: c.muted },
}));
