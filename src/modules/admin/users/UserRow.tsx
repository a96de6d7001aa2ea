import { StyleSheet, Text, View } from 'react-native';

import type { AdminUser } from '@/shared/admin';
import { initial, memberName } from '@/shared/directory';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Tappable } from '@/ui/Tappable';
import { useWordRoom } from '@/ui/useWordRoom';

import { StatePill } from '../kit';

const STATUSES = {
  active: { label: 'Active', tone: 'ok' },
  invited: { label: 'Invited', tone: 'warn' },
  disabled: { label: 'Disabled', tone: 'danger' },
} as const;

export function UserRow({ user, onPress }: { user: AdminUser; onPress: () => void }) {
  const styles = useStyles();
  const { accent, onAccent } = useCalPalette();
  const name = memberName(user);
  return (
    <Tappable
      label={name}
      description={[user.email, ...user.roles, STATUSES[user.status].label]}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Avatar letters={initial(name)} size={36} background={accent} color={onAccent} />
      <View style={[styles.texts, useWordRoom()]}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={1} style={styles.email}>
          {user.email}
        </Text>
        <View style={styles.roles}>
          {user.roles.map((role) => (
            <StatePill key={role} label={role} />
          ))}
        </View>
      </View>
      <StatePill {...STATUSES[user.status]} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.md,
    marginHorizontal: spacing.lg,
    padding: spacing.md,
    borderColor: c.line2,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  texts: { gap: 2 },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  email: { ...typography.note, color: c.text2 },
  roles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs, paddingTop: 2 },
}));
