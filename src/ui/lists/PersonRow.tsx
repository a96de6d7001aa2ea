import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { initials } from '@/shared/directory';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';

type Props = {
  name: string;
  /** A second line, such as the address. One that repeats the name is left out. */
  detail?: string;
  /** A picture or the like, in place of the initials on the palette's ground. */
  avatar?: ReactNode;
  /** What stands at the end of the row. */
  children?: ReactNode;
};

/** Somebody in a list. */
export function PersonRow({ name, detail, avatar, children }: Props) {
  const styles = useStyles();
  const { sel, text } = useCalPalette();
  return (
    <View style={styles.row}>
      {avatar ?? <Avatar letters={initials(name)} background={sel} color={text} />}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {detail && detail !== name && (
          <Text numberOfLines={1} style={styles.detail}>
            {detail}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  texts: { flex: 1 },
  name: { ...typography.name, color: c.text },
  detail: { ...typography.note, color: c.text2 },
}));
