import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Icon, type IconShape } from '@/ui/Icon';

type Props = {
  title: string;
  icon: IconShape;
  color: string;
  /** What stands at the end of the head. */
  extra?: ReactNode;
  children: ReactNode;
};

/** One of the three steps of a rule. */
export function StepCard({ title, icon, color, extra, children }: Props) {
  const styles = useStyles();
  return (
    <View style={[styles.card, { borderLeftColor: color }]}>
      <View style={styles.head}>
        <View style={[styles.icon, { backgroundColor: `${color}22` }]}>
          <Icon icon={icon} color={color} size={16} />
        </View>
        <Heading text={title} style={styles.title} />
        {extra}
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderLeftWidth: 4,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  icon: { padding: 6, borderRadius: 8 },
  title: { flex: 1, fontSize: 13, fontWeight: '700', letterSpacing: 0.8, color: c.text },
}));
