/*
 * Lists the invoices with number, date, amount and status, in the order they come in. The error
 * has its own line in the panel, so the rest of the billing page stays usable when this list fails
 * to load.
 */
import { StyleSheet, Text, View } from 'react-native';

import { inCapitals } from '@/shared/basics/capitals';
import type { Invoice } from '@/shared/billing';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { useWordRoom } from '@/ui/useWordRoom';

import { formatMoney } from '../format';
import { StatePill } from '../kit';
import { localDate } from './format';

export function InvoicesCard({ invoices, error }: { invoices?: Invoice[]; error: string | null }) {
  const styles = useStyles();
  const room = useWordRoom(120);
  // While invoices is undefined, neither rows nor the text No invoices appear, since only a loaded
  // list can have the length 0. Amounts arrive in hundredths and are divided before formatting, so
  // 12345 becomes 123.45. A status other than paid gets the warning tone, and a missing issue date
  // shows as a dash.
  return (
    <Panel>
      <Heading text="Invoices" />
      <ErrorLine text={error} />
      {invoices?.map(({ id, number, issuedAt, amountCents, currency, status }) => (
        <View key={id} style={styles.invoice}>
          <View style={[styles.texts, room]}>
            <Text style={styles.number}>{number}</Text>
            <Text style={styles.date}>{localDate(issuedAt)}</Text>
          </View>
          <Text style={styles.amount}>{formatMoney(amountCents / 100, currency)}</Text>
          <StatePill label={inCapitals(status)} tone={status === 'paid' ? 'ok' : 'warn'} />
        </View>
      ))}
      {invoices?.length === 0 && <Text style={styles.date}>No invoices.</Text>}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  invoice: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.md,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line2,
  },
  texts: { gap: 2 },
  number: { ...typography.detail, fontWeight: '700', color: c.text },
  date: { ...typography.note, color: c.muted },
  amount: { ...typography.detail, fontVariant: ['tabular-nums'], color: c.text },
}));
