import { Text, View } from 'react-native';

import { toggled } from '@/shared/basics/lists';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { CheckMark } from '@/ui/CheckMark';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';

import { useAdminStore } from '../admin.store';
import { permissionGroups } from './format';

/** The category of permissions for what is done in this console. */
const ADMINISTRATORS = 'Administrators';

/** Everything that a role can allow, to be ticked. */
export function PermissionList({ chosen, onChange }: { chosen: string[]; onChange: (keys: string[]) => void }) {
  const styles = useStyles();
  const groups = permissionGroups(useAdminStore((s) => s.permissions));
  return groups.map(({ category, permissions }) => (
    <View key={category} style={styles.group}>
      <Kicker text={category} />
      {category === ADMINISTRATORS && (
        <Text style={styles.description}>Only people who are Admin or Owner as well can open this console.</Text>
      )}
      {permissions.map(({ key, description }) => (
        <Tappable
          key={key}
          label={description || key}
          role="checkbox"
          aria-checked={chosen.includes(key)}
          onPress={() => onChange(toggled(chosen, key))}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <CheckMark checked={chosen.includes(key)} />
          <View style={styles.texts}>
            <Text style={styles.key}>{key}</Text>
            {description !== '' && <Text style={styles.description}>{description}</Text>}
          </View>
        </Tappable>
      ))}
    </View>
  ));
}

const useStyles = paletteStyles((c) => ({
  group: { gap: spacing.xs, paddingTop: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48, borderRadius: 12 },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1 },
  key: { ...typography.detail, fontWeight: '700', color: c.text },
  description: { ...typography.note, color: c.text2 },
}));
