import Star from 'lucide-react-native/icons/star';
import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';

type Props = { title: string; body: string; icon: 'shared' | 'star' };

/** Says what will show up in a view that is still empty. */
export function HintCard({ title, body, icon }: Props) {
  const styles = useStyles();
  const { newFg, accent } = useCalPalette();
  const isShared = icon === 'shared';
  return (
    <Panel>
      <View style={styles.line}>
        <View style={[styles.plate, isShared && styles.people]}>
          <Icon icon={isShared ? Users : Star} color={isShared ? newFg : accent} filled={!isShared} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.body}>{body}</Text>
        </View>
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  line: { flexDirection: 'row', gap: spacing.md },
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
  title: { ...typography.body, fontWeight: '700', color: c.text },
  body: { ...typography.text, lineHeight: 21, color: c.text2 },
}));
