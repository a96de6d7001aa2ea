import { Text, View } from 'react-native';

import type { SendAllowance } from '@/shared/sending';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { grouped, share } from './format';

/** How much of the month's allowance is used. */
export const AllowanceCard = ({ allowance }: { allowance: SendAllowance }) => (
  <Panel>
    <Used label="Emails this month" used={allowance.usedEmails} included={allowance.includedEmails} color={GOLD} />
    <Used label="Contacts" used={allowance.usedContacts} included={allowance.includedContacts} color={HUES.blue} />
  </Panel>
);

type Props = { label: string; used: number; included: number; color: string };

function Used({ label, used, included, color }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.meter}>
      <View style={styles.row}>
        <Text style={styles.label}>{label}</Text>
        <Text style={styles.figure}>
          {grouped(used)} / {grouped(included)}
        </Text>
      </View>
      <Meter percent={share(used, included)} color={color} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  meter: { gap: spacing.xs },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: spacing.sm },
  label: { ...typography.note, color: c.text2 },
  figure: { ...typography.note, fontWeight: '700', color: c.text },
}));
