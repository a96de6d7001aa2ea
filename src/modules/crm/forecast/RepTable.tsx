import { Text, View } from 'react-native';

import type { ForecastDeal } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { CrmAvatar, CrmNote } from '../kit';
import { money } from '../money';
import { repsOf } from './reps';

/** What each person brings to the month. */
export function RepTable({ deals, currency }: { deals: ForecastDeal[]; currency: string }) {
  const styles = useStyles();
  return (
    <Panel>
      <Heading text="By rep" />
      {repsOf(deals).map(({ name, won, commit }) => (
        <View key={name} style={styles.row}>
          <View style={styles.person}>
            <CrmAvatar name={name} />
            <Text style={styles.name}>{name}</Text>
          </View>
          <View style={styles.sums}>
            <CrmNote text={`${money(won, currency)} won`} />
            <CrmNote text={`${money(commit, currency)} commit`} />
          </View>
        </View>
      ))}
      {deals.length === 0 && <CrmNote text="No owners on this month’s deals." />}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, maxWidth: '100%' },
  name: { ...typography.text, flexShrink: 1, color: c.text },
  sums: { alignItems: 'flex-end', marginLeft: 'auto' },
}));
