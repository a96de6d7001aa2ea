import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { AdminUser, ProductModule } from '@/shared/admin';
import { assignmentModuleKey } from '@/shared/modules';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Toggle } from '@/ui/forms/Toggle';
import { Tappable } from '@/ui/Tappable';
import { useWordRoom } from '@/ui/useWordRoom';

import { AppUsersSheet } from './AppUsersSheet';
import { type OnChange, useSwitch } from './useSwitch';

type Props = { app: ProductModule; selectionMode: string; people: AdminUser[]; onChange: OnChange };

/** An app of a category: who uses it, and a switch where it has one of its own. */
export function AppLine({ app, selectionMode, people, onChange }: Props) {
  const { key, label, enabled, status, userIds } = app;
  const styles = useStyles();
  const [isChoosing, setChoosing] = useState(false);
  const { turn, disabled } = useSwitch(
    (on) => apiClient.adminSetModule(key, on),
    onChange,
    'Could not update app',
    'The app was not changed.',
  );
  const hasPeople = selectionMode !== 'site' && assignmentModuleKey(key) === key;
  return (
    <View style={[styles.line, (hasPeople || selectionMode === 'individual') && styles.withControls]}>
      <View style={useWordRoom(90)}>
        <Text style={styles.label}>{label}</Text>
        {status !== 'live' && <Text style={styles.soon}>Coming soon</Text>}
      </View>
      {hasPeople && (
        <Tappable
          label={`Users of ${label} (${userIds.length})`}
          testID={`module-users-${key}`}
          hitSlop={6}
          onPress={() => setChoosing(true)}
          style={({ pressed }) => [styles.users, pressed && styles.pressed]}
        >
          <Text style={styles.usersLabel}>Users ({userIds.length})</Text>
        </Tappable>
      )}
      {selectionMode === 'individual' && <Toggle label={label} value={enabled} disabled={disabled} onChange={turn} />}
      {isChoosing && <AppUsersSheet app={app} people={people} onChange={onChange} onClose={() => setChoosing(false)} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.md, minHeight: 26 },
  withControls: { minHeight: 44 },
  label: { ...typography.text, color: c.text },
  soon: { ...typography.caption, color: c.muted },
  users: {
    justifyContent: 'center',
    minHeight: 34,
    paddingHorizontal: spacing.md,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: c.line2,
  },
  pressed: { backgroundColor: c.sel },
  usersLabel: { ...typography.label, color: c.text },
}));
