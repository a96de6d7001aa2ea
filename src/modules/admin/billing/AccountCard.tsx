/*
 * Shows the billing account as rows of label and value, with the contact form at the foot of the
 * same panel. The rows read from account, while the renewal date and the form read from overview,
 * of which the screen passes the account part. A saved form hands a new overview to onSaved, as
 * the card keeps no state of its own.
 */
import { Text } from 'react-native';

import type { BillingAccount, BillingOverview } from '@/shared/billing';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { ContactForm } from './ContactForm';
import { Fact } from './Fact';
import { dayOf, localDate } from './format';

type Props = { overview: BillingOverview; account: BillingAccount; onSaved: (overview: BillingOverview) => void };

/** Credit, tax and payment, and who gets the bills. */
export function AccountCard({ overview, account, onSaved }: Props) {
  const styles = useStyles();
  // Next bill and Grace until go through dayOf, which cuts the first ten characters of the text,
  // so no time zone shifts them. Renews goes through localDate, which makes a Date first.
  return (
    <Panel>
      <Heading text="Account" />
      <Fact label="Signup credit left" value={`${account.creditMajor} ${account.creditCurrency}`} />
      <Fact label="Next bill" value={dayOf(account.nextBillAt)} />
      <Fact label="Grace days" value={`${account.graceDays} (${account.graceSource})`} />
      {account.graceUntil && <Fact label="Grace until" value={dayOf(account.graceUntil)} />}
      <Fact label="GST" value={account.taxTreatment} />
      {account.taxNote !== '' && <Text style={styles.note}>{account.taxNote}</Text>}
      <Fact label="Card and UPI" value={account.razorpayReady ? 'Ready' : 'Off until Razorpay keys are saved'} />
      <Text style={styles.label}>Renews</Text>
      <Text style={styles.date}>{localDate(overview.currentPeriodEnd)}</Text>
      <ContactForm overview={overview} onSaved={onSaved} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  note: { ...typography.note, lineHeight: 19, color: c.text2 },
  label: { ...typography.note, color: c.muted },
  date: { ...typography.text, fontWeight: '700', color: c.text },
}));
