import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

import { StatePill } from '../kit';
import type { Overview } from './useOrganization';

const STATUSES: Record<string, string> = { active: 'Active', suspended: 'Suspended' };

export const StatusPill = ({ status }: { status: string }) => (
  <StatePill label={STATUSES[status] ?? 'Pending'} tone={status === 'active' ? 'ok' : 'warn'} />
);

/** Who the organisation is. */
export function Identity({ organization, domain }: Pick<Overview, 'organization' | 'domain'>) {
  const styles = useStyles();
  const { name, status, timezone, currency } = organization;
  return (
    <View style={styles.box}>
      <Text style={styles.caption}>Organization</Text>
      <Heading text={name} style={styles.name} />
      <View style={styles.row}>
        <StatusPill status={status} />
        <Text style={styles.about}>{[domain, timezone, currency].filter(Boolean).join(' · ')}</Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: { gap: spacing.xs },
  caption: { fontSize: 12, fontWeight: '600', letterSpacing: 1, color: c.muted },
  name: { ...typography.display, color: c.text },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm, paddingTop: spacing.xs },
  about: { ...typography.note, flexShrink: 1, color: c.text2 },
}));
