import { Text, View } from 'react-native';

import { SUPPORT_TICKET_PRIORITIES, type TicketPriority } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { SideBySide } from '@/ui/SideBySide';

import { pretty } from './format';
import { FilterChip } from './kit';

type Props = { value: TicketPriority; onChange: (priority: TicketPriority) => void };

export function PriorityField({ value, onChange }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <Text aria-hidden style={styles.label}>
        Priority
      </Text>
      <SideBySide label="Priority">
        {SUPPORT_TICKET_PRIORITIES.map((each) => (
          <FilterChip key={each} label={pretty(each)} selected={each === value} onPress={() => onChange(each)} />
        ))}
      </SideBySide>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.sm },
  label: { ...typography.label, color: c.text2 },
}));
