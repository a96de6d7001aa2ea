import { Text } from 'react-native';

import type { OrderBuyer, OrderLine, ShopOrder } from '@/shared/shop';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';

import { formatMoney } from '../money';
import { emailNotSent } from './steps';

function contactOf({ name, email, phone, address }: OrderBuyer) {
  const { line1, line2, city, region, postalCode } = address;
  const place = [line1, line2, `${city} ${region} ${postalCode}`].filter(Boolean).join(', ');
  return `${[name, email, phone].filter(Boolean).join(' · ')}\n${place}`;
}

const lineText = ({ sku, title, qty, refundedQty = 0, stockShortfall }: OrderLine) =>
  [`${sku} ${title} × ${qty}`, refundedQty > 0 && `refunded ${refundedQty}`, stockShortfall && 'stock short']
    .filter(Boolean)
    .join(' · ');

type Props = { order: ShopOrder; placedAt?: string; exponent: number };

/** Who has ordered what, and what it costs. */
export function OrderFacts({ order, placedAt, exponent }: Props) {
  const styles = useStyles();
  const { orderNumber, status, currency, buyer, lines } = order;
  const money = (amount: ShopOrder['buyerTotalMinor']) => formatMoney(amount, currency, exponent);
  return (
    <>
      <PageTitle title={orderNumber} lede={`${status} · ${money(order.buyerTotalMinor)}`} />
      <Panel>
        {placedAt ? <Text style={styles.when}>{placedAt}</Text> : null}
        {emailNotSent(order) && <Text style={styles.text}>Email not sent</Text>}
        <Text selectable style={styles.text}>
          {buyer ? contactOf(buyer) : 'Buyer contact was removed.'}
        </Text>
        {lines.map((line) => (
          <Text key={line.variantId} style={styles.text}>
            {lineText(line)}
          </Text>
        ))}
        <Text style={styles.text}>
          {`Merchandise ${money(order.merchandiseSubtotalMinor)} · tax ${money(order.taxTotalMinor)}`}
        </Text>
      </Panel>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  when: { ...typography.note, color: c.muted },
  text: { ...typography.text, lineHeight: 22, color: c.text },
}));
