/*
 * Shows one product's sends against its allowance, as figures and as a meter, with contacts and
 * overage as text below. The meter follows e-mails alone; contacts have no bar.
 */
import { Text, View } from 'react-native';

import { inCapitals } from '@/shared/basics/capitals';
import type { SendAllowance } from '@/shared/sending';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { StatePill } from '../kit';
import { Fact } from './Fact';
import { allowanceShare, overageText } from './format';

/** The least that a meter shows, also for an allowance that nobody has touched. */
const SLIVER = 0.001;

/**
 * Groups the digits by the device's locale, so 1200 of 50000 reads 1,200 / 50,000 in American
 * English.
 */
const outOf = (used: number, included: number) => `${used.toLocaleString()} / ${included.toLocaleString()}`;

/** How much one of the e-mail products has sent this month. */
export function AllowanceCard({ allowance }: { allowance: SendAllowance }) {
  const { product, tierKey, usedEmails, includedEmails, usedContacts, includedContacts, overage, taxNote } = allowance;
  const styles = useStyles();
  const { newFg } = useCalPalette();
  // The share runs from 0 to 1 and the meter takes percent: 250 of 1000 sends gives 25, 1500 of
  // 1000 stays at 100, and no sends gives 0.1. An allowance of 0 also has the share 0, so the
  // sliver shows there whatever was sent, while the figures above give the real count.
  return (
    <Panel>
      <View style={styles.row}>
        <Heading text={inCapitals(product)} />
        <StatePill label={tierKey} />
      </View>
      <Fact label="Sends" value={outOf(usedEmails, includedEmails)} />
      <Meter percent={100 * Math.max(allowanceShare(allowance), SLIVER)} color={newFg} height={8} />
      <Text style={styles.text}>
        Contacts {outOf(usedContacts, includedContacts)} · overage {overageText(overage)}
      </Text>
      {taxNote ? <Text style={styles.note}>{taxNote}</Text> : null}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing.sm,
  },
  text: { ...typography.note, lineHeight: 19, color: c.text2 },
  note: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
