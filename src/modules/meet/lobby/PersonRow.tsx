import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { initial } from '@/shared/directory';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';

type Props = { name: string; role?: string; children?: ReactNode };

export function PersonRow({ name, role, children }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <Avatar letters={initial(name)} background={GOLD} color={ON_GOLD} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {role && <Text style={styles.role}>{role}</Text>}
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1 },
  name: { ...typography.name, color: c.text },
  role: { ...typography.note, color: c.text2 },
}));
