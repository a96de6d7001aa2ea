import { Text } from 'react-native';

import type { SendAllowance } from '@/shared/sending';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';

import { Hint } from './kit';

/** How much has been sent this month. */
export function AllowanceCard({ allowance }: { allowance: SendAllowance }) {
  const styles = useStyles();
  const { usedEmails, includedEmails, tierKey, catalogNote } = allowance;
  return (
    <Panel>
      <Hint text="Emails this month" />
      <Text style={styles.used}>
        {usedEmails} <Text style={styles.included}>/ {includedEmails}</Text>
      </Text>
      <Hint text={[tierKey, catalogNote].filter(Boolean).join(' · ')} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  used: { ...typography.display, fontSize: 32, color: c.text },
  included: { ...typography.heading, fontWeight: '500', color: c.text2 },
}));
