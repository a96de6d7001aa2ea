import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';

type Props = { icon: IconShape; color: string; title: string; sub: string };

/** One link of a flow's chain. */
export function StepChip({ icon, color, title, sub }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.chip}>
      <Icon icon={icon} color={color} size={16} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text numberOfLines={1} style={styles.sub}>
          {sub}
        </Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    maxWidth: '100%',
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.bg,
  },
  texts: { flexShrink: 1 },
  title: { ...typography.label, fontWeight: '700', color: c.text },
  sub: { fontSize: 11, color: c.muted },
}));
