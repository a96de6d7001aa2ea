import { Text, View } from 'react-native';

import { countLabel } from '@/shared/countLabel';
import type { Objective, ObjectiveLevel } from '@/shared/goals';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { LEVELS } from './levels';
import { ProgressRing } from './ProgressRing';
import { average } from './progress';

type Props = { level: ObjectiveLevel; goals: Objective[]; isChosen: boolean; onPress: () => void };

export function LevelRow({ level, goals, isChosen, onPress }: Props) {
  const styles = useStyles();
  const { row, accent } = LEVELS[level];
  return (
    <Tappable label={row} aria-selected={isChosen} onPress={onPress} style={[styles.row, isChosen && styles.chosen]}>
      <ProgressRing progress={average(goals)} size={46} stroke={6} color={accent} />
      <View>
        <Text style={styles.name}>{row}</Text>
        <Text style={styles.count}>{countLabel(goals.length, 'goal')}</Text>
      </View>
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
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  chosen: { borderColor: c.accent },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  count: { ...typography.note, color: c.text2 },
}));
