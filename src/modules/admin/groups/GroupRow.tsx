import { StyleSheet, Text } from 'react-native';

import type { MailGroup } from '@/shared/admin';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

export function GroupRow({ group, onPress }: { group: MailGroup; onPress: () => void }) {
  const { name, email, memberCount, visibility, enabled } = group;
  const styles = useStyles();
  const about = [email, `${memberCount} members`, visibility, !enabled && 'disabled'].filter(Boolean);
  return (
    <Tappable
      label={name}
      description={about}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Text style={styles.about}>{about.join(' · ')}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    gap: 2,
    marginHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line2,
  },
  pressed: { opacity: 0.9 },
  name: { ...typography.name, color: c.text },
  about: { ...typography.caption, color: c.muted },
}));
