import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';

type Props = { icon?: IconShape; title: string; body?: string; color?: string };

/** An empty state: it stands where a list or a screen has nothing to show. */
export function EmptyState({ icon, title, body, color }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  return (
    <View style={styles.box}>
      {icon && (
        <View style={styles.icon}>
          <Icon icon={icon} color={palette.muted} size={32} />
        </View>
      )}
      <Text style={[styles.title, color && { color }]}>{title}</Text>
      {body && <Text style={styles.body}>{body}</Text>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: { alignItems: 'center', gap: spacing.sm, paddingTop: 96, paddingHorizontal: spacing.xxxl },
  icon: { padding: spacing.xl, marginBottom: spacing.sm, borderRadius: 999, backgroundColor: c.line },
  title: { ...typography.title, fontSize: 18, color: c.text },
  body: { ...typography.subtitle, textAlign: 'center', color: c.text2 },
}));
