import { StyleSheet, View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';

import { BookingsCard, Strong } from '../kit';
import { DayHours } from './DayHours';
import { MONDAY_FIRST, type Weekly } from './hours';

type Props = {
  weekly: Weekly;
  onChange: (weekly: Weekly) => void;
  copying: boolean;
  onCopy: () => void;
};

export function WeeklyHours({ weekly, onChange, copying, onCopy }: Props) {
  const days = MONDAY_FIRST.filter((weekday) => weekly.some((day) => day.weekday === weekday));
  return (
    <BookingsCard>
      <View style={styles.head}>
        <Strong role="heading">Weekly hours</Strong>
        <QuietButton title="Copy to all staff" loading={copying} onPress={onCopy} />
      </View>
      {days.map((weekday) => (
        <DayHours key={weekday} weekday={weekday} weekly={weekly} onChange={onChange} />
      ))}
    </BookingsCard>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
});
