import Boxes from 'lucide-react-native/icons/boxes';
import Building2 from 'lucide-react-native/icons/building-2';
import Globe from 'lucide-react-native/icons/globe';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import type { OrgStats } from '@/shared/admin';
import { capitalized } from '@/shared/basics/capitals';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import type { IconShape } from '@/ui/Icon';

import { IconPlate } from '../kit';

const TILES: [icon: IconShape, label: string, value: (stats: OrgStats) => string | number][] = [
  [Users, 'Active users', ({ activeUsers, users }) => `${activeUsers}/${users}`],
  [ShieldCheck, 'Roles', ({ roles }) => roles],
  [Globe, 'Verified domains', ({ verifiedDomains, domains }) => `${verifiedDomains}/${domains}`],
  [Boxes, 'Categories on', ({ modulesEnabled }) => modulesEnabled],
  [Building2, 'Plan', ({ plan }) => capitalized(plan) || '—'],
];

export function Stats({ stats }: { stats: OrgStats }) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  return TILES.map(([icon, label, value]) => (
    <View key={label} style={styles.tile}>
      <IconPlate icon={icon} color={accent} />
      <View style={styles.texts}>
        <Text style={styles.value}>{value(stats)}</Text>
        <Text style={styles.label}>{label}</Text>
      </View>
    </View>
  ));
}

const useStyles = paletteStyles((c) => ({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  texts: { flex: 1 },
  value: { fontSize: 22, fontWeight: '700', fontVariant: ['tabular-nums'], color: c.text },
  label: { ...typography.note, color: c.muted },
}));
