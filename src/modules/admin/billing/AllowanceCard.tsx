import { Text, View } from 'react-native';
import { inCapitals } from '@/shared/capitals';
import type { SendAllowance } from '@/shared/sending';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { Pill } from '../kit';
import { Fact } from './Fact';
import { allowanceShare, overageText } from './format';
import { Meter } from './Meter';

/** Even an allowance that nobody has touched shows a sliver. */
const SLIVER = 0.001;

const outOf = (used: number, included: number) => `${used.toLocaleString()} / ${included.toLocaleString()}`;

/** How much one of the e-mail products has sent this month. */
export function AllowanceCard({ allowance }: { allowance: SendAllowance }) {
  const { product, tierKey, usedEmails, includedEmails, usedContacts, includedContacts, overage, taxNote } = allowance;
  const styles = useStyles();
  const { newFg } = useCalPalette();
  const share = allowanceShare(allowance);
  return (
    <Panel>
      <View style={styles.row}>
        <Heading text={inCapitals(product)} />
        <Pill label={tierKey} />
      </View>
      <Fact label="Sends" value={outOf(usedEmails, includedEmails)} />
      <Meter
        parts={[
          { weight: Math.max(share, SLIVER), color: newFg },
          { weight: 1 - share, color: 'transparent' },
        ]}
      />
      <Text style={styles.text}>
        Contacts {outOf(usedContacts, includedContacts)} · overage {overageText(overage)}
      </Text>
      {taxNote ? <Text style={styles.note}>{taxNote}</Text> : null}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  text: { ...typography.note, lineHeight: 19, color: c.text2 },
  note: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
