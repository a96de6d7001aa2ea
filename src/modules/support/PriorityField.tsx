import { Text, View } from 'react-native';

import { SUPPORT_TICKET_PRIORITIES, type TicketPriority } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { pretty } from './format';
import { FilterChip } from './kit';

type Props = { value: TicketPriority; onChange: (priority: TicketPriority) => void };

export function PriorityField({ value, onChange }: Props) {
  const styles = useStyles();
  return (
    <View role="group" aria-label="Priority" style={styles.field}>
      <Text aria-hidden style={styles.label}>
        Priority
      </Text>
      <View style={styles.choices}>
        {SUPPORT_TICKET_PRIORITIES.map((each) => (
          <FilterChip key={each} label={pretty(each)} selected={each === value} onPress={() => onChange(each)} />
        ))}
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.sm },
  label: { ...typography.label, color: c.text2 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
}));
