import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { Icon, type IconShape } from './Icon';

type Props = {
  icon?: IconShape;
  iconColor?: string;
  title: string;
  body?: string;
  /** Whether the box keeps off the edges of a list that reaches them. */
  inset?: boolean;
  children?: ReactNode;
};

/** An empty state within a page, in place of a list, with what can be done about it. */
export function DashedBox({ icon, iconColor, title, body, inset, children }: Props) {
  const styles = useStyles();
  const { text2 } = useCalPalette();
  return (
    <View style={[styles.box, inset && styles.inset]}>
      {icon && (
        <View style={styles.icon}>
          <Icon icon={icon} color={iconColor ?? text2} />
        </View>
      )}
      <Text style={styles.title}>{title}</Text>
      {body && <Text style={styles.body}>{body}</Text>}
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    alignItems: 'center',
    gap: spacing.sm,
    padding: 28,
    borderRadius: 16,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  inset: { marginHorizontal: spacing.lg },
  icon: { padding: spacing.md, borderRadius: 999, backgroundColor: c.sel },
  title: { ...typography.name, fontWeight: '700', textAlign: 'center', color: c.text },
  body: { ...typography.detail, lineHeight: 20, textAlign: 'center', color: c.text2 },
}));
