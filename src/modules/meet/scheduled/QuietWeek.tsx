import Calendar from 'lucide-react-native/icons/calendar';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { OutlineButton } from '../kit';

/** Stands below the rooms of a week in which little happens. */
export function QuietWeek({ onSchedule }: { onSchedule: () => void }) {
  const styles = useStyles();
  const { text2 } = useCalPalette();
  return (
    <View style={styles.box}>
      <View style={styles.icon}>
        <Icon icon={Calendar} color={text2} />
      </View>
      <Text role="heading" style={styles.title}>
        Nothing else this week
      </Text>
      <Text style={styles.text}>Scheduled meetings and open rooms you can rejoin show up here.</Text>
      <OutlineButton title="Schedule another" onPress={onSchedule} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.xxl,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  icon: { padding: spacing.md, borderRadius: 999, backgroundColor: c.line },
  title: { ...typography.body, fontWeight: '700', color: c.text },
  text: { marginBottom: spacing.sm, ...typography.detail, lineHeight: 20, textAlign: 'center', color: c.text2 },
}));
