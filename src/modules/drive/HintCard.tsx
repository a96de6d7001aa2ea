import Star from 'lucide-react-native/icons/star';
import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

type Props = { title: string; body: string; icon: 'shared' | 'star' };

/** Says what will show up in a view that is still empty. */
export function HintCard({ title, body, icon }: Props) {
  const styles = useStyles();
  const { newFg, accent } = useCalPalette();
  const isShared = icon === 'shared';
  return (
    <View style={styles.card}>
      <View style={[styles.plate, isShared && styles.people]}>
        <Icon icon={isShared ? Users : Star} color={isShared ? newFg : accent} filled={!isShared} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    flexDirection: 'row',
    gap: spacing.md,
    marginTop: spacing.sm,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  plate: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 12,
    backgroundColor: c.dark ? '#2E2410' : '#FCE9BB',
  },
  people: { backgroundColor: c.newBg },
  texts: { flex: 1, gap: spacing.xs },
  title: { fontSize: 16, fontWeight: '700', color: c.text },
  body: { fontSize: 15, lineHeight: 21, color: c.text2 },
}));
