import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Zap from 'lucide-react-native/icons/zap';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { WHEN_BLUE } from './vocabulary';

type Props = { title: string; text: string; isRun?: boolean; children?: ReactNode };

/** Stands where the rules or their runs will be. */
export function NothingYet({ title, text, isRun = false, children }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <View style={styles.icon}>
        <Icon icon={isRun ? RotateCw : Zap} color={isRun ? WHEN_BLUE : GOLD} />
      </View>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.xxl,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  icon: { padding: spacing.md, borderRadius: 999, backgroundColor: c.sel },
  title: { fontSize: 17, fontWeight: '700', textAlign: 'center', color: c.text },
  text: { ...typography.subtitle, textAlign: 'center', color: c.text2 },
}));
