import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Target from 'lucide-react-native/icons/target';
import UserCheck from 'lucide-react-native/icons/user-check';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';

type Props = { title: string; about: string; icon: IconShape; color: string; ground: string; onPress: () => void };

export const Shortcuts = ({ onMyWork, onGoals }: { onMyWork: () => void; onGoals: () => void }) => (
  <View style={{ gap: spacing.sm }}>
    <Kicker text="Shortcuts" />
    <Shortcut
      title="My Work"
      about="Tasks assigned to you"
      icon={UserCheck}
      color="#4E74F6"
      ground="#EEF2FF"
      onPress={onMyWork}
    />
    <Shortcut
      title="Goals · OKRs"
      about="Objectives and key results"
      icon={Target}
      color="#30A46C"
      ground="#ECFDF5"
      onPress={onGoals}
    />
  </View>
);

function Shortcut({ title, about, icon, color, ground, onPress }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  return (
    <Tappable label={title} onPress={onPress} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      <View style={[styles.icon, { backgroundColor: ground }]}>
        <Icon icon={icon} color={color} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.about}>{about}</Text>
      </View>
      <Icon icon={ChevronRight} color={muted} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  pressed: { backgroundColor: c.sel },
  icon: { padding: 10, borderRadius: 12 },
  texts: { flex: 1 },
  title: { ...typography.name, color: c.text },
  about: { ...typography.note, color: c.text2 },
}));
