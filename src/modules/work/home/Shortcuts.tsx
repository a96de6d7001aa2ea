/*
 * Draws the two ways to a person's tasks and to the goals, as cards under a small heading. Where a
 * press leads is left to the callbacks, so nothing here knows about routes.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Target from 'lucide-react-native/icons/target';
import UserCheck from 'lucide-react-native/icons/user-check';
import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { MarkCard } from '@/ui/MarkCard';

/**
 * The color paints the icon and the ground fills the square behind it. Both are given as fixed
 * values, so they stay the same in each palette, unlike the arrow at the end, which takes its
 * color from the current one.
 */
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
  const { muted } = useCalPalette();
  const mark = (
    <View style={{ padding: 10, borderRadius: 12, backgroundColor: ground }}>
      <Icon icon={icon} color={color} />
    </View>
  );
  return (
    <MarkCard
      mark={mark}
      title={title}
      detail={about}
      end={<Icon icon={ChevronRight} color={muted} />}
      onPress={onPress}
    />
  );
}
